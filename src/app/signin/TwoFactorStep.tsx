/*
 * Renders the second first-access step, in which the user scans a QR code and enters the six-digit
 * code from the authenticator app. useTwoFactorSetup supplies the setup data; until an otpauthUrl
 * is there, the step shows a spinner, or after a failure a message with a retry button. The typed
 * code lives here and goes to the caller through onEnable, while busy comes back from the caller
 * to drive the button's spinner.
 */
import LockOutlined from "@mui/icons-material/LockOutlined";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import { QRCodeSVG } from "qrcode.react";
import { type FormEvent, useState } from "react";
import { shownOnce } from "../../core/browser/reloadGuard";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import type { User } from "../../core/session/user";
import styles from "./FirstAccessPage.module.css";
import { digitsOnly } from "./masks";
import { SignInField } from "./SignInField";
import { useTwoFactorSetup } from "./useTwoFactorSetup";

interface Props {
  user: User;
  busy: boolean;
  onEnable: (code: string) => Promise<void>;
}

export function TwoFactorStep({ user, busy, onEnable }: Props) {
  const { twoFactorSetup, failed, ask } = useTwoFactorSetup(user);
  // Kept as text, so leading zeros count: "012345" is six characters long. The input handler
  // strips everything but digits before cutting to six, so a pasted "123 4567" becomes "123456".
  const [twoFactorCode, setTwoFactorCode] = useState("");
  // The password step has to be finished first: a complete code alone does not enable the button
  // while mustChangePassword is set.
  const ready = !user.mustChangePassword && twoFactorCode.length === 6;

  // Without preventDefault the browser would submit the form itself and reload the page.
  const submit = (event: FormEvent) => {
    event.preventDefault();
    // Tests ready again, so that the rule does not hang on the button's disabled state alone. The
    // promise is deliberately not awaited, and the code stays in the field afterwards because
    // nothing here clears it.
    if (ready) void onEnable(twoFactorCode);
  };

  return (
    <form className={styles.step} noValidate onSubmit={submit}>
      <h2 className={styles.stepTitle}>2. Google Authenticator</h2>
      <p className={styles.text}>
        Escaneie o QR Code no Google Authenticator, Authy ou Microsoft Authenticator e informe o codigo de 6
        digitos.
      </p>
      {twoFactorSetup?.otpauthUrl ? (
        <>
          {/* Drawn here, so that the secret goes to nobody else. */}
          <QRCodeSVG
            className={styles.code}
            value={twoFactorSetup.otpauthUrl}
            size={220}
            marginSize={2}
            title="QR Code 2FA"
          />
          <code className={styles.secret} {...shownOnce}>
            {twoFactorSetup.secret}
          </code>
          <SignInField
            label="Codigo 2FA"
            value={twoFactorCode}
            onChange={({ target }) => setTwoFactorCode(digitsOnly(target.value).slice(0, 6))}
            autoComplete="one-time-code"
            inputMode="numeric"
          />
          <ButtonWithSpinner
            type="submit"
            variant="contained"
            size="large"
            startIcon={<LockOutlined />}
            loading={busy}
            disabled={!ready}
          >
            Ativar e entrar
          </ButtonWithSpinner>
        </>
      ) : (
        <div className={styles.waiting}>
          {failed ? (
            <>
              <p className={styles.text}>Nao foi possivel gerar o QR Code.</p>
              <Button variant="outlined" onClick={ask}>
                Tentar de novo
              </Button>
            </>
          ) : (
            <CircularProgress aria-label="Gerando o QR Code" />
          )}
        </div>
      )}
    </form>
  );
}
