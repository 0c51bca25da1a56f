/*
 * Edits a stored e-mail account or adds a new one, depending on whether a record is given. The
 * account becomes text and switch values for the form, one of two schemas checks them, and saving
 * lays them over the account again. The caller then gets the result without the typed password,
 * and the tests in the dialog's actions work on the stored account, not on what is being typed.
 */
import { z } from "zod";
import { recordIn } from "../../core/data/records";
import type { Save } from "../../core/data/useSave";
import { RecordDialog } from "../../core/kit/dialog/RecordDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FormSecret } from "../../core/kit/form/FormSecret";
import { FormSwitch } from "../../core/kit/form/FormSwitch";
import { FormText } from "../../core/kit/form/FormText";
import { AccountTests } from "./AccountTests";
import { type EmailAccount, listAccounts, saveAccount } from "./email";

interface Props {
  record?: EmailAccount;
  userId: number;
  /**
   * Handed through to the test buttons only; saving the form goes through RecordDialog.
   */
  work: Save;
  onTested: () => void;
  onClose: () => void;
  /** Gets the account as it was saved, without its password. */
  onSaved: (account: EmailAccount) => void;
}

/**
 * Trimming comes before the length check, so a field of blanks alone fails and a valid value loses
 * its outer spaces.
 */
const required = z.string().trim().min(1, "Obrigatório");

const fields = {
  userId: z.string(),
  name: required,
  fromName: z.string(),
  email: required,
  username: required,
  imapHost: required,
  imapPort: required,
  smtpHost: required,
  smtpPort: required,
  imapSecure: z.boolean(),
  smtpSecure: z.boolean(),
  signature: z.string(),
};

/**
 * An empty password passes here, in line with the field's hint that a blank one keeps the current
 * password.
 */
const edited = z.object({ ...fields, password: z.string() });
/** Only a stored account has a password already. */
const created = z.object({ ...fields, password: required });

/**
 * Takes the user first and the account later, when the dialog has it. Ports become strings because
 * they are edited as text. A new account starts with 993 and 465 and with both secure switches on;
 * a stored one has a switch off only if its value is exactly false. The password starts empty even
 * for a stored account.
 */
const valuesFor = (userId: number) => (account: EmailAccount | undefined) => ({
  userId: String(account?.userId ?? userId),
  name: account?.name ?? "",
  fromName: account?.fromName ?? "",
  email: account?.email ?? "",
  username: account?.username ?? "",
  password: "",
  imapHost: account?.imapHost ?? "",
  imapPort: String(account?.imapPort ?? 993),
  smtpHost: account?.smtpHost ?? "",
  smtpPort: String(account?.smtpPort ?? 465),
  imapSecure: account?.imapSecure !== false,
  smtpSecure: account?.smtpSecure !== false,
  signature: account?.signature ?? "",
});

/**
 * The caller mounts this only while it is wanted, hence the constant open. Loading reads the list
 * of accounts and picks the one with the id out of it.
 */
export function EmailAccountDialog(props: Props) {
  const { record, userId, work, onTested, onClose, onSaved } = props;
  return (
    <RecordDialog
      open
      onClose={onClose}
      title={record ? "Editar conta de e-mail" : "Adicionar conta de e-mail"}
      maxWidth="md"
      recordId={record?.id}
      load={(id, signal) => recordIn(listAccounts(signal), id)}
      schema={record ? edited : created}
      values={valuesFor(userId)}
      save={async (values, account) => {
        // The form has no field for this. A new account becomes active, and one that was stored as
        // inactive stays so.
        const active = account?.active !== false;
        // The order of the spreads matters: form values win over stored ones, and stored fields
        // that the form does not show are sent along unchanged.
        const saved = await saveAccount(account?.id, { ...account, ...values, active });
        // An answer without an id falls back to that of the edited account. For a new account
        // there is then none, and onSaved is not called.
        const id = saved.id ?? account?.id;
        // Takes the typed password out, so that it does not get into the caller's list of
        // accounts.
        const { password, ...shown } = values;
        if (id) onSaved({ ...account, ...shown, id, active });
      }}
      savedText="Conta de e-mail salva com segurança."
      submitText={record ? "Salvar alterações" : "Salvar conta"}
      actions={({ record: account }) =>
        account && (
          <AccountTests account={account} sendText="Enviar e-mail de teste" work={work} onTested={onTested} />
        )
      }
    >
      {({ control }) => (
        <>
          <FieldRow>
            <FormText control={control} name="name" label="Nome da conta" />
            <FormText control={control} name="fromName" label="Nome de envio" />
            <FormText control={control} name="userId" label="ID do usuario" />
          </FieldRow>
          <FieldRow>
            <FormText control={control} name="email" label="E-mail" type="email" />
            <FormText control={control} name="username" label="Usuario" autoComplete="off" />
          </FieldRow>
          <FormSecret
            control={control}
            name="password"
            label="Senha ou senha de app"
            helperText={
              record ? "Deixe em branco para manter a senha atual." : "Use a senha de app/SMTP da conta."
            }
          />
          <FieldRow>
            <FormText control={control} name="imapHost" label="IMAP host" />
            <FormText control={control} name="imapPort" label="Porta IMAP" />
            <FormSwitch control={control} name="imapSecure" label="IMAP SSL/TLS" />
          </FieldRow>
          <FieldRow>
            <FormText control={control} name="smtpHost" label="SMTP host" />
            <FormText control={control} name="smtpPort" label="Porta SMTP" />
            <FormSwitch control={control} name="smtpSecure" label="SMTP SSL/TLS" />
          </FieldRow>
          <FormText control={control} name="signature" label="Assinatura" multiline minRows={3} />
        </>
      )}
    </RecordDialog>
  );
}
