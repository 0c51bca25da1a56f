/*
 * Builds two buttons from one helper, which differ only in the request, the action name and the
 * fallback text. Both report their progress through the Save that the caller hands in.
 */
import type { Save } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { type EmailAccount, sendTestEmail, testAccount } from "./email";

interface Props {
  /** As it is stored; without one there is nothing to test. */
  account: EmailAccount | undefined;
  sendText: string;
  /**
   * The record and action given here must match those given to run, or the wrong button would
   * spin.
   */
  work: Save;
  onTested: () => void;
}

/** Tries an account's servers, or sends an e-mail through them to the account itself. */
export function AccountTests({ account, sendText, work, onTested }: Props) {
  const button = (
    text: string,
    action: string,
    test: (account: EmailAccount) => Promise<{ message?: string }>,
    fallback: string,
  ) => (
    <ButtonWithSpinner
      loading={work.isSaving({ record: account?.id ?? 0, action })}
      disabled={!account}
      onClick={async () => {
        if (!account) return;
        // The server's own message is preferred; the fallback is for an answer without one.
        const run = async () => void toast.success((await test(account)).message ?? fallback);
        // A test that fails does not reach onTested.
        if (await work.run(run, { record: account.id, action })) onTested();
      }}
    >
      {text}
    </ButtonWithSpinner>
  );
  return (
    <>
      {button(
        "Testar conexão",
        "test",
        ({ id }) => testAccount(id),
        "Conexao IMAP/SMTP validada com sucesso.",
      )}
      {button(sendText, "send test", sendTestEmail, "E-mail de teste enviado.")}
    </>
  );
}
