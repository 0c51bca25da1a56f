/*
 * Lets a visitor open accounts one after another on the same screen. A finished form passes its
 * answer to finish, which turns it into a Registered value, announces it in a toast and stores it;
 * the card then shows the result above a fresh form. The stored value drives the icon, title,
 * subtitle and result text together, and a successful resend updates it through markSent.
 */
import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import LockOutlined from "@mui/icons-material/LockOutlined";
import { useState } from "react";
import { Link } from "react-router";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import { BrandTile } from "./BrandTile";
import styles from "./form.module.css";
import { type Registered, RegistrationResult } from "./RegistrationResult";
import { SignInCard } from "./SignInCard";
import { SignInFrame } from "./SignInFrame";
import { SignUpForm } from "./SignUpForm";
import type { RegistrationAnswer } from "./signInService";

/**
 * The order of the tests matters: an answer can count as both pending and sent, and pending has to
 * win, as it does in the result's text.
 */
function announceRegistration({ confirmationSent, confirmationPending }: Registered) {
  if (confirmationPending) {
    toast.info("Cadastro criado. Estamos enviando o e-mail de confirmacao em segundo plano.");
  } else if (confirmationSent) {
    toast.success("Cadastro criado. Confirme seu e-mail para liberar o acesso.");
  } else {
    toast.warning(
      "Cadastro criado, mas o e-mail de confirmacao nao foi enviado. Tente reenviar em instantes.",
    );
  }
}

function subtitleOf(registered: Registered | undefined): string {
  if (!registered) return "Preencha os dados do titular da conta";
  return registered.confirmationSent || registered.confirmationPending
    ? "Enviamos o link de ativacao"
    : "O link de ativacao ainda nao foi enviado";
}

export default function SignUpPage() {
  const [registered, setRegistered] = useState<Registered>();
  /** Counts the accounts opened on this screen: each leaves an empty form and a result of its own. */
  const [round, setRound] = useState(0);

  const finish = (answer: RegistrationAnswer, typedEmail: string) => {
    const result = {
      registeredEmail: answer.email || typedEmail,
      confirmationSent: answer.confirmationEmailSent !== false,
      confirmationPending: answer.confirmationEmailPending === true,
    };
    announceRegistration(result);
    setRegistered(result);
    // The new number changes both keys, so React mounts an empty form and a new result, whose
    // focus effect then runs again.
    setRound(round + 1);
  };

  // A resend may finish after another account has been opened, since the form stays usable
  // meanwhile. Comparing the address with the state held at that moment keeps the late answer from
  // marking the newer account as sent.
  const markSent = (email: string) =>
    setRegistered((held) =>
      held?.registeredEmail === email
        ? { ...held, confirmationSent: true, confirmationPending: false }
        : held,
    );

  return (
    <SignInFrame
      brand={<BrandTile />}
      eyebrow="Comece agora"
      title="Crie sua conta e confirme o e-mail para acessar."
      text="A conta inicia sem IA integrada. Depois do primeiro acesso, o administrador cadastra sua propria chave de IA nas configuracoes."
    >
      <SignInCard
        wide
        icon={registered ? <CheckCircleOutlined /> : <LockOutlined />}
        title={registered ? "Confirme seu e-mail" : "Cadastrar conta"}
        subtitle={subtitleOf(registered)}
      >
        {registered && (
          <RegistrationResult
            key={`result ${round}`}
            registered={registered}
            onResent={() => markSent(registered.registeredEmail)}
          />
        )}
        <SignUpForm key={`form ${round}`} onDone={finish} />
        <p className={styles.question}>
          Ja tem uma conta? <Link to={paths.login}>Entrar</Link>
        </p>
      </SignInCard>
    </SignInFrame>
  );
}
