/*
 * Signs a user in with e-mail and password, and with an authenticator code when the server side
 * asks for one. The fields keep their own text in the DOM; a submit collects it with FormData and
 * passes it to handleLogin of the session. The result may reveal the code field, after which the
 * same form is submitted again with all three values. The session's loading flag also disables the
 * way in through the central panel.
 */
import LockOutlined from "@mui/icons-material/LockOutlined";
import Button from "@mui/material/Button";
import { type FormEvent, useState } from "react";
import { Link } from "react-router";
import { keptDraft } from "../../core/browser/typedWork";
import { useLoad } from "../../core/data/useLoad";
import { t } from "../../core/i18n/t";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { BrandRow } from "./BrandRow";
import { CentralSignOn } from "./CentralSignOn";
import styles from "./form.module.css";
import { PasswordField } from "./PasswordField";
import { SignInCard } from "./SignInCard";
import { SignInField } from "./SignInField";
import { SignInFrame } from "./SignInFrame";
import { readRegisterLinkSetting } from "./signInService";

const silent = { report: false };

/**
 * The first button does not sign in; it moves the focus to the form. It finds the field by the id
 * "email", so that id must stay on the field below.
 */
function PanelActions() {
  return (
    <>
      <Button
        variant="contained"
        size="large"
        className={styles.panelMain}
        onClick={() => document.getElementById("email")?.focus()}
      >
        Entrar
      </Button>
      <Button
        variant="outlined"
        size="large"
        className={styles.panelOther}
        component={Link}
        to={paths.signup}
      >
        Cadastrar
      </Button>
    </>
  );
}

export default function LoginPage() {
  const { handleLogin, loading } = useSession();
  // The setting is undefined until it is loaded, and the link to create an account appears just
  // for the exact value "enabled". It therefore stays out while the answer is pending or missing.
  const registerLinkSetting = useLoad("viewregister", readRegisterLinkSetting, silent).data?.value;
  const [codeStepShown, setCodeStepShown] = useState(false);

  // Handles both rounds of the login, as the password is sent again together with the code.
  const signIn = async (event: FormEvent<HTMLFormElement>) => {
    event.preventDefault();
    // Taken before the await, because currentTarget is cleared once the event has been dispatched
    // and the form is still needed afterwards.
    const form = event.currentTarget;
    const values = new FormData(form);
    // A field that is not on the page gives null, which becomes an empty string. On the first
    // round the twoFactorCode is sent as "" for this reason.
    const read = (name: string) => String(values.get(name) ?? "");
    const result = await handleLogin({
      email: read("email"),
      password: read("password"),
      twoFactorCode: read("twoFactorCode"),
    });
    // Nothing sets this back to false, so the code field stays for later attempts while the page
    // is mounted.
    if (result.requiresTwoFactor) setCodeStepShown(true);
    // What was refused is ready to be typed over.
    if (result.error) {
      // codeStepShown is the value from the render in which the form was submitted. An error on
      // the first round selects the password; one on a round with the code field already shown
      // selects the code.
      form
        .querySelector<HTMLInputElement>(`[name=${codeStepShown ? "twoFactorCode" : "password"}]`)
        ?.select();
    }
  };

  return (
    <SignInFrame
      compact
      brand={<BrandRow />}
      eyebrow="Enterprise SaaS para atendimento"
      title="Atendimento, CRM e automacao em uma unica plataforma."
      text="Mensagens, clientes e equipe no mesmo lugar, em tempo real."
      actions={<PanelActions />}
      note="Ambiente: use seu usuario autorizado para acessar o painel."
    >
      <SignInCard
        icon={<LockOutlined />}
        title="Acessar painel"
        subtitle={codeStepShown ? "Informe o codigo do autenticador" : "Autenticacao segura com tenant"}
      >
        <form className={styles.form} onSubmit={signIn} {...keptDraft}>
          <SignInField
            name="email"
            id="email"
            autoFocus
            label={t("login.form.email")}
            autoComplete="email"
            placeholder="voce@empresa.com.br"
            inputMode="email"
            autoCapitalize="none"
            spellCheck={false}
          />
          <PasswordField
            name="password"
            label={t("login.form.password")}
            autoComplete="current-password"
            placeholder="********"
            toggleLabel="toggle password visibility"
          />
          {codeStepShown && (
            <SignInField
              name="twoFactorCode"
              label="Codigo 2FA"
              autoComplete="one-time-code"
              placeholder="000000"
              inputMode="numeric"
              maxLength={6}
              autoFocus
            />
          )}
          <ButtonWithSpinner type="submit" variant="contained" size="large" fullWidth loading={loading}>
            {t("login.buttons.submit")}
          </ButtonWithSpinner>
        </form>
        <CentralSignOn disabled={loading} />
        <div className={styles.links}>
          {registerLinkSetting === "enabled" && <Link to={paths.signup}>Criar conta</Link>}
          <Link to={paths.forgotPassword} className={styles.atEnd}>
            Esqueceu a senha?
          </Link>
        </div>
      </SignInCard>
    </SignInFrame>
  );
}
