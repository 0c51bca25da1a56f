/*
 * Lets a company edit its Hubsoft access, set the automatic answers about invoices, and try the
 * connection. The fields read and change the draft held by the erp object from the parent, and
 * saving goes through that object too. Only the document for the test and the progress of the test
 * live here. ErpCard shows the title and state around it and holds the fields back until the
 * stored status has been read.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useSave } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { ErpCard } from "./ErpCard";
import { ErpText } from "./ErpText";
import { testHubsoft } from "./erpConnectionService";
import styles from "./integrations.module.css";
import type { ErpConnection } from "./useErpConnection";

interface Props {
  erp: ErpConnection<"hubsoft">;
  hidden: boolean;
}

/** The company's access to Hubsoft, and how invoices are answered with it. */
export function HubsoftCard({ erp, hidden }: Props) {
  const { status, config } = erp;
  // Kept apart from the configuration, so it is never saved with it. Inside this component the
  // name hides the browser's global document.
  const [document, setDocument] = useState("");
  // Separate from erp.saving, so a running test puts the spinner on its own button and not on the
  // one that saves.
  const testing = useSave();

  const test = () =>
    testing.run(async () => {
      // Only the document is handed over, not the draft: changes typed above but not yet saved
      // aren't passed to the test. If this throws, neither the success message nor the reload
      // follows.
      const { invoiceCount } = await testHubsoft(document);
      // Null and zero differ: null reports just the successful login, while 0 gives "Hubsoft
      // respondeu: 0 fatura(s) pendente(s).".
      toast.success(
        invoiceCount === null
          ? "Hubsoft autenticado com sucesso."
          : `Hubsoft respondeu: ${invoiceCount} fatura(s) pendente(s).`,
      );
      // Brings the status shown in the card up to date after a test that succeeded.
      erp.reload();
    });

  // These children are created even while ErpCard doesn't show them yet, so status can still be
  // undefined here; that is why it is read with ?. and why the counters fall back to 0.
  return (
    <ErpCard
      erp={erp}
      id="hubsoft"
      title="Hubsoft Financeiro"
      hidden={hidden}
      introduction="Configure os dados da API por empresa. Senha e Client Secret ficam preservados se os campos forem deixados em branco."
    >
      <div className={styles.fields}>
        <ErpText erp={erp} name="host" label="Host Hubsoft" placeholder="https://api.seuprovedor.com.br" />
        <ErpText erp={erp} name="clientId" label="Client ID" />
        <ErpText erp={erp} name="limit" label="Limite de faturas" />
        <ErpText
          erp={erp}
          name="clientSecret"
          label="Client Secret"
          type="password"
          placeholder={
            config.hasClientSecret ? "Já configurado, preencha para trocar" : "Informe o client secret"
          }
        />
        <ErpText erp={erp} name="username" label="Usuário" />
        <ErpText
          erp={erp}
          name="password"
          label="Senha"
          type="password"
          placeholder={config.hasPassword ? "Já configurada" : "Informe a senha"}
        />
        <ErpText
          erp={erp}
          name="askDocumentMessage"
          label="Mensagem pedindo CPF/CNPJ"
          multiline
          minRows={2}
          className={styles.whole}
        />
        <ErpText
          erp={erp}
          name="noInvoiceMessage"
          label="Mensagem sem faturas pendentes"
          multiline
          minRows={2}
          className={styles.whole}
        />
      </div>
      <div className={styles.row}>
        <FormControlLabel
          label="Resposta automática ativa"
          control={
            <Switch
              checked={Boolean(config.autoReply)}
              onChange={(_event, autoReply) => erp.change({ autoReply })}
            />
          }
        />
        <ButtonWithSpinner variant="contained" loading={erp.saving} onClick={() => void erp.save()}>
          Salvar Hubsoft
        </ButtonWithSpinner>
        <TextField
          size="small"
          label="CPF/CNPJ para teste"
          autoComplete="off"
          value={document}
          onChange={({ target }) => setDocument(target.value)}
        />
        <ButtonWithSpinner
          variant="outlined"
          loading={testing.saving}
          disabled={!status?.configured}
          onClick={() => void test()}
        >
          Testar
        </ButtonWithSpinner>
      </div>
      <p>
        Processadas: {status?.processedMessages ?? 0} | Aguardando CPF/CNPJ: {status?.waitingDocuments ?? 0}
      </p>
    </ErpCard>
  );
}
