/*
 * Shows the outcome of a registration and offers to send the confirmation e-mail again. The
 * outcome itself belongs to the parent: a successful resend calls onResent, and the text and
 * colour change only when the parent passes a new registered value. The box takes the focus once
 * on mounting, so a parent that wants it focused for another account must mount it anew.
 */
import Button from "@mui/material/Button";
import { useEffect, useRef } from "react";
import { Link } from "react-router";
import { useSave } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import styles from "./RegistrationResult.module.css";
import { resendConfirmation } from "./signInService";

export interface Registered {
  registeredEmail: string;
  confirmationSent: boolean;
  /** The e-mail is still on its way out. */
  confirmationPending: boolean;
}

function ResultText({ registeredEmail, confirmationSent, confirmationPending }: Registered) {
  const address = <strong>{registeredEmail}</strong>;
  // Pending is tested before sent because both flags can be true together, and then the mail must
  // not be described as already delivered.
  if (confirmationPending) {
    return (
      <>Sua conta foi criada para {address}. O e-mail de confirmacao esta sendo enviado em segundo plano.</>
    );
  }
  if (confirmationSent) {
    return <>Enviamos um e-mail de confirmacao para {address}. O login sera liberado apos a confirmacao.</>;
  }
  return (
    <>
      Sua conta foi criada para {address}, mas o SMTP nao enviou a confirmacao agora. Voce pode tentar
      reenviar abaixo.
    </>
  );
}

interface Props {
  registered: Registered;
  onResent: () => void;
}

/** Says what became of an account that was just opened. */
export function RegistrationResult({ registered, onResent }: Props) {
  const { saving: resending, run } = useSave();
  // The box is a plain div; its tabIndex of -1 is what lets focus() work on it without adding a
  // stop to the tab order.
  const box = useRef<HTMLDivElement>(null);

  // On a telephone the button that was pressed stands far below.
  useEffect(() => box.current?.focus(), []);

  const resend = () =>
    run(async () => {
      const { message } = await resendConfirmation(registered.registeredEmail);
      // Reached only after the request has succeeded, so a failed resend leaves the displayed
      // outcome as it was.
      onResent();
      // An empty message from the server falls back to the fixed text as well, which ?? would not
      // do.
      toast.success(message || "E-mail de confirmacao reenviado.");
    });

  const good = registered.confirmationSent || registered.confirmationPending;
  return (
    <div ref={box} tabIndex={-1} role="status" className={good ? styles.good : styles.attention}>
      <p className={styles.text}>
        <ResultText {...registered} />
      </p>
      <div className={styles.actions}>
        <ButtonWithSpinner
          size="small"
          variant="outlined"
          loading={resending}
          loadingPosition="start"
          onClick={resend}
        >
          {resending ? "Reenviando..." : "Reenviar confirmacao"}
        </ButtonWithSpinner>
        <Button size="small" component={Link} to={paths.login}>
          Ir para login
        </Button>
      </div>
    </div>
  );
}
