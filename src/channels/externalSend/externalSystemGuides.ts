/**
 * Holds the setup guides for the systems that can send through a key, and builds the address they
 * send to. Each guide is plain data plus gerar, a pure function that writes the address and token
 * in the form its system takes: JSON, a list of fields or a single URL. The dialog picks a guide
 * by id, shows its steps and copies what gerar returns. All the guides use the parameter names
 * numero, mensagem and token, so a change to these names touches every one.
 */
interface ExternalSystemGuide {
  /**
   * Must be unique, since the dialog finds the guide by it and uses it as the option's value.
   */
  id: string;
  nome: string;
  /**
   * Picks the heading above the configuration; it doesn't affect what gerar writes.
   */
  formato: "json" | "campos" | "url";
  /** Writes the configuration from the address for sending and the key's token. */
  gerar: (url: string, token: string) => string;
  /**
   * Shown in this order. The dialog uses the text of each step as its React key, so no two steps
   * of a guide may be the same.
   */
  passos: string[];
  observacao: string;
}

/**
 * Stands in both the Zabbix steps and the generic address, with country and area code and no
 * punctuation.
 */
const exampleNumber = "5511999990000";

/**
 * The order is that of the choice in the dialog, and the first entry is also its fallback.
 */
export const externalSystemGuides: ExternalSystemGuide[] = [
  {
    id: "sgp",
    nome: "SGP (Sistema de Gestão de Provedor)",
    formato: "json",
    // The shorthand names url and token become names in the JSON. Stringify escapes quotes in the
    // token, and the 2 indents the text for reading.
    gerar: (url, token) => JSON.stringify({ url, set_to: "numero", set_msg: "mensagem", token }, null, 2),
    passos: [
      "No SGP, abra Administração › Configurações › SMS Gateway e adicione um gateway (ou edite um).",
      "Em Descrição, escreva um nome que identifique o canal, por exemplo VeloraRare WhatsApp.",
      "Em Gateway, escolha HTTP Generico.",
      "No campo Config, apague o conteúdo e cole o JSON gerado aqui.",
      "Salve e envie um teste para o seu próprio número antes de usar na cobrança.",
    ],
    observacao:
      "O SGP manda os dados no endereço; set_to e set_msg dizem a ele que os campos se chamam numero e mensagem, como o sistema espera.",
  },
  {
    id: "ixc",
    nome: "IXC Soft",
    formato: "campos",
    // One setting a line, six in all, to be copied into separate fields by hand. The address
    // stands alone, without a query, because the parameters are listed by name.
    gerar: (url, token) =>
      [
        `URL: ${url}`,
        "Método: GET",
        "Parâmetro do telefone: numero",
        "Parâmetro da mensagem: mensagem",
        "Parâmetro do token: token",
        `Valor do token: ${token}`,
      ].join("\n"),
    passos: [
      "No IXC, abra o cadastro de gateways de SMS ou WhatsApp e crie um do tipo HTTP.",
      "Preencha os campos exatamente como estão listados.",
      "Salve e envie um teste para o seu próprio número antes de ligar na régua de cobrança.",
    ],
    observacao:
      "O IXC monta o endereço sozinho a partir dos nomes dos parâmetros; não é preciso escrever a URL completa.",
  },
  {
    id: "mkauth",
    nome: "MK-Auth",
    formato: "url",
    // Braces without a dollar sign are plain text in a template, so {TELEFONE} and {MENSAGEM}
    // reach the other system untouched, to be filled in there.
    gerar: (url, token) => `${url}?token=${token}&numero={TELEFONE}&mensagem={MENSAGEM}`,
    passos: [
      "Abra Configurações › Notificações › API externa.",
      "Cole o endereço no campo da URL de envio.",
      "Confira se as variáveis de telefone e mensagem do seu MK-Auth são {TELEFONE} e {MENSAGEM}; se tiverem outro nome, troque mantendo as chaves.",
      "Salve e teste com o seu próprio número.",
    ],
    observacao:
      "Troque {TELEFONE} e {MENSAGEM} pelas variáveis do MK-Auth em uso; o resto do endereço não muda.",
  },
  {
    id: "zabbix",
    nome: "Zabbix (alertas)",
    formato: "url",
    // These two names are macros that Zabbix replaces, so they have to stay exactly as written.
    gerar: (url, token) => `${url}?token=${token}&numero={ALERT.SENDTO}&mensagem={ALERT.MESSAGE}`,
    passos: [
      "No Zabbix, abra Alerts › Media types e crie um do tipo Webhook (ou Script).",
      "Use o endereço como destino da requisição.",
      `Em Users › Media, informe em Send to o número que recebe os alertas, com país e DDD (por exemplo ${exampleNumber}).`,
      "Teste com o botão Test do próprio Zabbix.",
    ],
    observacao: "{ALERT.SENDTO} e {ALERT.MESSAGE} são macros do próprio Zabbix, trocadas no envio do alerta.",
  },
  {
    id: "generico",
    nome: "Outro sistema (HTTP genérico)",
    formato: "url",
    // This address has sample values instead of variables. The spaces of the message are already
    // written as %20, as a URL needs.
    gerar: (url, token) =>
      `${url}?token=${token}&numero=${exampleNumber}&mensagem=Sua%20fatura%20esta%20disponivel`,
    passos: [
      "Use o endereço trocando o número e a mensagem pelos campos do seu sistema.",
      "Funciona por GET ou POST; no POST, numero e mensagem vão no corpo.",
      "Se preferir não expor o token no endereço, envie-o no cabeçalho: Authorization: Bearer SEU_TOKEN.",
    ],
    observacao: "Os nomes phone e message também são aceitos, para sistemas em inglês.",
  },
];

/** Where other systems send to, whatever slashes the base ends in. */
export const externalAddress = (baseUrl: string, name: "send-message" | "send-sms" | "openapi.json") =>
  `${baseUrl.replace(/\/+$/, "")}/api/external/${name}`;
