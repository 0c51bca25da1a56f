/*
 * Shows integrators how to call the external sending routes, with request samples that already
 * contain this installation's addresses. Addresses and samples are built once when the module
 * loads, since they depend on nothing but the back end's base address. The component only lays
 * them out and reads no key: the reader puts a real token in place of SEU_TOKEN.
 */
import { backendBaseUrl } from "../../core/http/backendUrl";
import styles from "./ExternalSendKeys.module.css";
import { externalAddress } from "./externalSystemGuides";

const sendMessage = externalAddress(backendBaseUrl, "send-message");
const sendSms = externalAddress(backendBaseUrl, "send-sms");
const description = externalAddress(backendBaseUrl, "openapi.json");
const phone = "5511999990000";

/**
 * The JSON stands in single quotes for the shell, so its double quotes need no escaping. A sample
 * text must therefore not contain an apostrophe, which would end the quoted part early.
 */
const curl = (address: string, body: object) =>
  [
    `curl -X POST "${address}" \\`,
    '  -H "Authorization: Bearer SEU_TOKEN" \\',
    '  -H "Content-Type: application/json" \\',
    `  -d '${JSON.stringify(body)}'`,
  ].join("\n");

/**
 * Within this module the name hides the browser's own `alert`.
 */
const alert = (message: string) => ({ phone, message, type: "text" });

/**
 * The NodeJS and Python samples paste JSON straight in as a literal. In Python this works because
 * the values are all strings; `true` or `null` would not be valid there. The PHP sample spells its
 * array by hand, as PHP has another syntax. Titles also serve as React keys, so they must differ.
 */
const samples = [
  { title: "cURL", code: curl(sendMessage, alert("Teste do VeloraRare")) },
  {
    title: "SMS Issabel/PABX",
    code: curl(sendSms, { phone, message: "SMS enviado pelo VeloraRare", device: "dongle1" }),
  },
  {
    title: "NodeJS",
    code: `await fetch("${sendMessage}", {
  method: "POST",
  headers: { Authorization: "Bearer SEU_TOKEN", "Content-Type": "application/json" },
  body: JSON.stringify(${JSON.stringify(alert("Alerta do sistema"))})
});`,
  },
  {
    title: "Python",
    code: `import requests
requests.post("${sendMessage}", headers={"Authorization": "Bearer SEU_TOKEN"}, json=${JSON.stringify(alert("Alerta Zabbix"))})`,
  },
  {
    title: "PHP",
    code: `$ch = curl_init("${sendMessage}");
curl_setopt_array($ch, [CURLOPT_POST => true, CURLOPT_HTTPHEADER => ["Authorization: Bearer SEU_TOKEN", "Content-Type: application/json"], CURLOPT_POSTFIELDS => json_encode(["phone" => "${phone}", "message" => "Alerta ERP", "type" => "text"])]);
curl_exec($ch);`,
  },
];

/** How other systems send, with samples to start from. */
export function ExternalSendDocs() {
  // The double square brackets are literal text that the gateway fills in. That sample puts
  // everything in the query, unlike the ones below, which use a header and a JSON body.
  return (
    <section className={styles.panel}>
      <h2>Hubsoft - SMS/Mensageiros para WhatsApp VeloraRare</h2>
      <pre>{`${sendMessage}?token=SEU_TOKEN&numero=[[numero]]&mensagem=[[mensagem]]`}</pre>
      <p>
        No Hubsoft, use gateway Outros, URL acima, destinatário [[numero]], mensagem [[mensagem]], limite 480
        ou 4096 conforme a regra desejada. Esta rota envia WhatsApp pelo VeloraRare, não SMS pelo Issabel.
      </p>
      <p>
        Opcional para teste controlado: adicione &whatsappId=ID_DA_CONEXAO. A conexão informada precisa estar
        ativa e autorizada para a chave.
      </p>
      <div className={styles.samples}>
        {samples.map(({ title, code }) => (
          <div key={title}>
            <h2>{title}</h2>
            <pre>{code}</pre>
          </div>
        ))}
      </div>
      <p>
        Zabbix: crie um Media Type do tipo Webhook/Script apontando para o endpoint acima, usando
        Authorization Bearer. O payload deve conter phone, message e type=text.
      </p>
      <p>
        OpenAPI:{" "}
        <a href={description} target="_blank" rel="noopener noreferrer">
          /api/external/openapi.json
        </a>
      </p>
    </section>
  );
}
