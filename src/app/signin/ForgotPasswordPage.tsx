/*
 * Sets a new password in two steps held by one form. The first step asks for a code by e-mail; the
 * second sends e-mail, code and new password, then leads to the login. A link with a token in its
 * hash starts at the second step, and the invitation mode read from that link changes the title
 * and subtitle. The flag codeStep decides which fields show, which schema validates them and what
 * a submit does.
 */
import { zodResolver } from "@hookform/resolvers/zod";
import LockOutlined from "@mui/icons-material/LockOutlined";
import { useEffect, useState } from "react";
import { useForm } from "react-hook-form";
import { Link, useNavigate } from "react-router";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { useSave } from "../../core/data/useSave";
import { t } from "../../core/i18n/t";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import { useGo } from "../../core/routes/useGo";
import { BrandTile } from "./BrandTile";
import styles from "./form.module.css";
import { PasswordField } from "./PasswordField";
import { readRecoveryLink } from "./recoveryLink";
import { type RecoveryValues, recoverySchema } from "./recoverySchema";
import { SignInCard } from "./SignInCard";
import { SignInField } from "./SignInField";
import { SignInFrame } from "./SignInFrame";
import { requestRecoveryCode, resetPassword } from "./signInService";

/**
 * The invitation wording appears just in the code step; before it, invited and forgetful users
 * read the same line.
 */
function subtitleOf(codeStep: boolean, invitationMode: boolean): string {
  if (!codeStep) return "Informe o e-mail da sua conta.";
  return invitationMode
    ? "Confirme os dados do convite e crie sua senha."
    : "Informe o codigo e defina a nova senha.";
}

/** A new password: for who forgot theirs, and for who was invited and has none yet. */
export default function ForgotPasswordPage() {
  const navigate = useNavigate();
  const go = useGo();
  const { saving, run } = useSave();
  // Read once and kept in state, because the effect below takes the hash out of the address while
  // the form and the titles still need what it held.
  const [link] = useState(() => readRecoveryLink(location.hash));
  const [codeStep, setCodeStep] = useState(link.token !== "");
  // The resolver is built anew with codeStep on each render, so the rules change together with the
  // visible fields. With "onTouched" a field is first checked when it is left, and from then on at
  // each change.
  const { register, handleSubmit, reset, setFocus, formState } = useForm<RecoveryValues>({
    defaultValues: { email: link.email, token: link.token, newPassword: "", confirmPassword: "" },
    mode: "onTouched",
    resolver: zodResolver(recoverySchema(codeStep)),
  });
  const { errors, touchedFields, isSubmitted } = formState;
  // The step with the code would be gone as well.
  useKeepPage(codeStep);
  // Because of "deps" on the new password, typing there also checks the confirmation, which may
  // still be empty. Its message is held back until that field was left once or the form was
  // submitted.
  const confirmShown = isSubmitted || touchedFields.confirmPassword;

  // The code must stay neither in the address bar nor in the history.
  useEffect(() => {
    // With replace, the entry that held the code is overwritten rather than left behind for the
    // back button. The form keeps its values, since they were taken from the link at the first
    // render.
    if (link.token) navigate(paths.forgotPassword, { replace: true });
  }, [link, navigate]);

  // True just for those who asked for the code on this page. The focus moves in an effect, as the
  // code field exists only after the render that follows setCodeStep; who came by a link with a
  // token has that field filled already.
  const codeAskedHere = codeStep && !link.token;
  useEffect(() => {
    if (codeAskedHere) setFocus("token");
  }, [codeAskedHere, setFocus]);

  const submit = ({ email, token, newPassword }: RecoveryValues) =>
    run(async () => {
      // A request that throws leaves the run before setCodeStep, so the page stays on the first
      // step and the e-mail can be sent again.
      if (!codeStep) {
        await requestRecoveryCode(email);
        toast.success(t("forgetPassword.messages.emailSentSuccess"));
        setCodeStep(true);
        // The new fields have not been tried yet.
        reset(undefined, { keepValues: true });
        return;
      }
      // Spaces caught when copying the code are cut off: " 482913 " goes out as "482913". The
      // password goes as typed, and the confirmation is not sent.
      await resetPassword({ email, token: token.trim(), password: newPassword });
      toast.success(t("forgetPassword.messages.passwordResetSuccess"));
      go(paths.login);
    });

  return (
    <SignInFrame
      brand={<BrandTile />}
      eyebrow="Recuperacao de acesso"
      title="Volte ao atendimento sem comprometer a seguranca."
      text="Use o e-mail cadastrado, valide o codigo recebido e crie uma senha forte para acessar o painel."
      note="Ambiente: fluxo protegido por validacao e limite de tentativas."
    >
      <SignInCard
        icon={<LockOutlined />}
        title={link.invitationMode ? "Defina sua senha de acesso" : t("forgetPassword.title")}
        subtitle={subtitleOf(codeStep, link.invitationMode)}
      >
        <p className={styles.notice}>
          {codeStep
            ? "Use o codigo enviado por e-mail. A senha precisa ter letra maiuscula, minuscula e numero."
            : "Enviaremos um codigo para confirmar que a conta pertence a voce."}
        </p>
        <form className={styles.form} noValidate onSubmit={handleSubmit(submit)}>
          <SignInField
            {...register("email")}
            label={t("forgetPassword.form.email")}
            type="email"
            autoComplete="email"
            problem={errors.email?.message}
          />
          {codeStep && (
            <>
              <SignInField
                {...register("token")}
                label={t("forgetPassword.form.verificationCode")}
                autoComplete="off"
                problem={errors.token?.message}
              />
              <PasswordField
                {...register("newPassword", { deps: "confirmPassword" })}
                label={t("forgetPassword.form.newPassword")}
                autoComplete="new-password"
                toggleLabel="toggle password visibility"
                problem={errors.newPassword?.message}
              />
              <PasswordField
                {...register("confirmPassword")}
                label={t("forgetPassword.form.confirmPassword")}
                autoComplete="new-password"
                toggleLabel="toggle password confirmation visibility"
                problem={confirmShown ? errors.confirmPassword?.message : undefined}
              />
            </>
          )}
          <ButtonWithSpinner type="submit" variant="contained" size="large" fullWidth loading={saving}>
            {t(codeStep ? "forgetPassword.buttons.resetPassword" : "forgetPassword.buttons.sendEmail")}
          </ButtonWithSpinner>
        </form>
        <div className={styles.links}>
          <Link to={paths.login}>Voltar ao login</Link>
          <Link to={paths.signup}>{t("forgetPassword.links.noAccount")}</Link>
        </div>
      </SignInCard>
    </SignInFrame>
  );
}
