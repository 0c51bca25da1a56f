/*
 * Edits the mail server settings and sends a test message through the server. The form shows fixed
 * starting values, overlaid by what was read, overlaid by the user's changes, with the stored
 * password always blanked. Saving reads again before it sends, so only the touched fields override
 * newer stored ones. Testing is a separate request that carries just an address, and its outcome
 * stays visible below the address field.
 */
import TextField from "@mui/material/TextField";
import { type ReactNode, useState } from "react";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { changedSince } from "../../core/data/changedSince";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { backendKey, backendMessage, failureStatus } from "../../core/http/failure";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { toast } from "../../core/notify/toast";
import styles from "./SettingsOptionsTab.module.css";
import { readSmtp, saveSmtp, type TransactionalSmtpSettings, testSmtp } from "./settingsService";

/**
 * Fills whatever the read did not supply, and is all the form shows when reading was refused.
 */
const start: TransactionalSmtpSettings = {
  host: "",
  port: 465,
  secure: true,
  requireTLS: false,
  rejectUnauthorized: true,
  user: "",
  pass: "",
  from: "",
  fromName: "VeloraRare",
  connectionTimeout: 10_000,
  greetingTimeout: 10_000,
  socketTimeout: 20_000,
};

/**
 * The three names left out are reported by the server for display, in hints, and are not fields of
 * the form.
 */
type Name = Exclude<keyof TransactionalSmtpSettings, "hasPassword" | "maskedUser" | "maskedFrom">;

const yesNo = ["Sim", "Nao"];

/** The server for e-mails on sign-up, confirmation and password recovery. */
export function TransactionalSmtpSection() {
  // Only touched fields are held here, which is what lets a save leave a colleague's changes to
  // the others intact.
  const [edited, setEdited] = useState<Partial<TransactionalSmtpSettings>>({});
  const [to, setTo] = useState("");
  const [result, setResult] = useState("");
  // Saving and testing each have their own state, so one button's spinner does not appear on the
  // other.
  const saving = useSave();
  const testing = useSave();
  useKeepPage(Object.keys(edited).length > 0);
  const stored = useLoad("smtp", readSmtp, { report: false });
  const { data, error, setData } = stored;
  // The order matters. The blank password comes after the held data, so a stored one is not
  // displayed, and before the changes, so a typed one survives. With "a" held and "b" typed the
  // result is "b"; with nothing typed it is empty, and the hint asks to fill it only to change it.
  // Undefined data simply adds nothing.
  const onTopOf = (held: typeof data): TransactionalSmtpSettings => ({
    ...start,
    ...held,
    pass: "",
    ...edited,
  });
  const smtp = onTopOf(data);

  const save = async () => {
    setResult("");
    await saving.run(
      async () => {
        // A colleague may have changed the other fields since they were read.
        const sent = onTopOf(await readSmtp());
        // The message is meant for the toast and is split off so that it does not end up among the
        // settings.
        const { message, ...saved } = await saveSmtp(sent);
        // The sent object may contain the new password, so the blank has to come last to keep it
        // out of the local copy.
        setData((held) => ({ ...held, ...sent, ...saved, pass: "" }));
        // What was typed meanwhile is still unsaved.
        setEdited((held) => changedSince(held, edited));
        toast.success(message ?? "SMTP atualizado com sucesso.");
      },
      {
        // Prefers the backend's message, then its key, then a fixed text.
        failureText: (failure) =>
          backendMessage(failure) ?? backendKey(failure) ?? "Nao foi possivel salvar o SMTP.",
      },
    );
  };

  const test = async () => {
    const address = to.trim();
    // Spaces alone count as empty: the user is warned and no request is made.
    if (!address) return toast.warning("Informe um e-mail para teste.");
    setResult("");
    await testing.run(
      async () => {
        // Only the address is passed, so changes not yet saved have no part in the test.
        const text = (await testSmtp(address)).message ?? "E-mail de teste enviado com sucesso.";
        setResult(text);
        toast.success(text);
      },
      {
        action: "test",
        failureText: (failure) => {
          const text =
            backendMessage(failure) ?? "Nao foi possivel testar o SMTP. Verifique os logs do servidor.";
          // Kept below the field as well as returned, since the returned text serves the failure
          // report only.
          setResult(text);
          return text;
        },
      },
    );
  };

  const field = (name: Name, label: string, more: { hint?: ReactNode; type?: string } = {}) => (
    <TextField
      fullWidth
      size="small"
      label={label}
      type={more.type}
      autoComplete={more.type === "password" ? "new-password" : "off"}
      value={smtp[name]}
      onChange={({ target }) => setEdited({ ...edited, [name]: target.value })}
      helperText={more.hint}
      slotProps={{ inputLabel: { shrink: true } }}
    />
  );
  // The labels default to the yes/no pair. Boolean turns a missing value into the "no" option
  // instead of leaving the list without a selection.
  const choice = (name: Name, label: string, hint: string, [yes, no] = yesNo) => (
    <Choice
      label={label}
      value={Boolean(smtp[name])}
      options={[
        { value: true, label: yes },
        { value: false, label: no },
      ]}
      onChange={(value) => setEdited({ ...edited, [name]: value })}
      helperText={hint}
    />
  );
  // A missing or empty value yields a falsy result, so no lone "Atual:" appears under the field.
  const present = (value: string | undefined) => value && `Atual: ${value}`;

  // Whoever may not read it sees the fields all the same, and can save nothing.
  if (!data && failureStatus(error) !== 403) {
    // A 403 passes through to the form, with data still undefined: the starting values are
    // displayed, the password hint is left out and the save button is disabled. Any other state
    // without data, loading included, ends here.
    return <LoadNotice of={stored} rows={6} unread="Nao foi possivel carregar as configuracoes SMTP." />;
  }
  return (
    <>
      <div className={styles.rows}>
        {field("host", "Host SMTP", {
          hint: "Servidor usado para cadastro, confirmacao e recuperacao de senha.",
        })}
        {field("port", "Porta", { type: "number" })}
        {choice("secure", "SSL/TLS", "Use ativo para porta 465.", ["Ativo", "Inativo"])}
        {choice("requireTLS", "Require TLS", "Normalmente fica nao para SSL na 465.")}
        {choice("rejectUnauthorized", "Validar certificado", "Desative apenas para servidor legado.")}
        {field("user", "Usuario SMTP", { hint: present(smtp.maskedUser) })}
        {field("pass", "Senha SMTP", {
          type: "password",
          hint:
            data &&
            (data.hasPassword
              ? "Senha atual cadastrada. Preencha somente para trocar."
              : "Nenhuma senha cadastrada."),
        })}
        {field("from", "Remetente", { hint: present(smtp.maskedFrom) })}
        {field("fromName", "Nome do remetente")}
        {field("connectionTimeout", "Timeout conexao ms", { type: "number" })}
        {field("greetingTimeout", "Timeout saudacao ms", { type: "number" })}
        {field("socketTimeout", "Timeout socket ms", { type: "number" })}
        <TextField
          fullWidth
          size="small"
          label="E-mail para teste SMTP"
          value={to}
          onChange={({ target }) => setTo(target.value)}
          helperText={result || "Envia uma mensagem real usando o SMTP salvo no servidor."}
          slotProps={{ inputLabel: { shrink: true } }}
        />
      </div>
      <div className={styles.model}>
        <ButtonWithSpinner
          variant="contained"
          // What was never read would be saved over with what the form begins with.
          disabled={!data}
          loading={saving.saving}
          loadingPosition="start"
          onClick={() => void save()}
        >
          {saving.saving ? "Salvando..." : "Salvar SMTP"}
        </ButtonWithSpinner>
        <ButtonWithSpinner
          variant="outlined"
          loading={testing.saving}
          loadingPosition="start"
          onClick={() => void test()}
        >
          {testing.saving ? "Testando..." : "Testar SMTP"}
        </ButtonWithSpinner>
      </div>
    </>
  );
}
