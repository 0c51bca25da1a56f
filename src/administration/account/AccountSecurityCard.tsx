/*
 * Shows whether two-factor sign-in is on for one's own account and leads through turning it on or
 * off. The state is loaded first, and until it is known only a spinner or a retry is drawn. From
 * "off", a set-up is fetched and its secret and QR code stay on screen until a six-digit code
 * confirms them; from "on", the password and a code are asked for. Both ways end in the same
 * helper, which sends the request, corrects the loaded state by hand and then empties the form.
 */
import SecurityOutlined from "@mui/icons-material/SecurityOutlined";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import CircularProgress from "@mui/material/CircularProgress";
import TextField from "@mui/material/TextField";
import { QRCodeSVG } from "qrcode.react";
import { useState } from "react";
import { shownOnce } from "../../core/browser/reloadGuard";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { toast } from "../../core/notify/toast";
import styles from "../settings/panels.module.css";
import {
  disableTwoFactor,
  enableTwoFactor,
  readTwoFactor,
  setUpTwoFactor,
  type TwoFactorSetup,
} from "./twoFactorService";

/**
 * Letters and spaces go before the cut to six, so a pasted "123 456" becomes "123456"; cutting
 * first would lose the last digit.
 */
const digits = (text: string) => text.replace(/\D/g, "").slice(0, 6);

/** Turns the sign-in codes of one's own account on and off. */
export function AccountSecurityCard() {
  // Undefined means not known yet and false means off, so the check below compares with undefined
  // instead of testing for a falsy value.
  const { data: enabled, error, reload, setData } = useLoad("two-factor", readTwoFactor);
  // Null while no set-up is under way. Together with the loaded state it picks one of three forms:
  // disable, start, or confirm.
  const [setup, setSetup] = useState<TwoFactorSetup | null>(null);
  // Shared by the confirming and the disabling field, of which only one is drawn at a time; it has
  // to be emptied between the two uses.
  const [code, setCode] = useState("");
  const [password, setPassword] = useState("");
  // One saver serves set-up, enabling and disabling, so its flag shows in whichever button is
  // drawn.
  const { saving, run } = useSave();
  const area = useLockedFields<HTMLElement>(saving);

  // Without knowing the state, a set-up could end codes that are on.
  if (enabled === undefined) {
    // The error counts only while there is no state to show; once the state is known, the card is
    // drawn whatever the error says.
    return error ? (
      <LoadFailure onRetry={reload} />
    ) : (
      <CircularProgress sx={{ display: "block", mx: "auto", my: 6 }} aria-label="Carregando" />
    );
  }

  // Both steps wait for the server: if the request fails, the set-up stays null, no hint appears,
  // and the start button remains for another try.
  const begin = () =>
    run(
      async () => {
        setSetup(await setUpTwoFactor());
        toast.info("Escaneie o QR Code e confirme com o codigo gerado.");
      },
      { action: "set up" },
    );
  // Used for cancelling and after a successful change. Cancelling sends no request; it only drops
  // the secret and what was typed from this card.
  const forget = () => {
    setSetup(null);
    setCode("");
    setPassword("");
  };
  // Takes the request to send and the state that holds once it succeeds. Enabling passes true, so
  // the chip turns to "2FA ativo" and the toast says "ativada". If the request throws, the lines
  // after it don't run, and the set-up and typed code stay for a second attempt.
  const change = (work: () => Promise<unknown>, on: boolean) =>
    run(async () => {
      await work();
      // Puts the known outcome into the loaded data instead of reading it again. It must follow
      // the request, or a refused code would still flip the card.
      setData(() => on);
      forget();
      toast.success(`Autenticacao em dois fatores ${on ? "ativada" : "desativada"}.`);
    });

  // A plain function that returns an element, not a component: a component declared in here would
  // be a new type on each render, and the field would lose its focus with each digit.
  const codeField = (label: string) => (
    <TextField
      size="small"
      label={label}
      value={code}
      onChange={({ target }) => setCode(digits(target.value))}
      autoComplete="one-time-code"
      slotProps={{ htmlInput: { inputMode: "numeric" } }}
    />
  );
  // The filter caps the text at six digits, so five keep the submit button disabled and a longer
  // paste still counts as full.
  const full = code.length === 6;
  return (
    <section ref={area} className={styles.panel} aria-labelledby="account-security">
      <div className={styles.head}>
        <SecurityOutlined color="primary" />
        <div>
          <h2 id="account-security">Seguranca da conta</h2>
          <p>Proteja o acesso com aplicativo autenticador e politicas de IP no servidor.</p>
        </div>
        <Chip color={enabled ? "primary" : "default"} label={enabled ? "2FA ativo" : "2FA desativado"} />
      </div>
      <div className={styles.columns}>
        <form
          className={styles.column}
          onSubmit={(event) => {
            // Without this the browser would send the form itself and load the page again, which
            // would lose the set-up.
            event.preventDefault();
            // The loaded state decides what a submit means, for the same form holds both cases.
            // Only disabling asks for the password as well.
            void (enabled
              ? change(() => disableTwoFactor(password, code), false)
              : change(() => enableTwoFactor(code), true));
          }}
        >
          <h3>Autenticacao em dois fatores</h3>
          <p>
            Use Google Authenticator, Authy, Microsoft Authenticator ou outro app TOTP. Depois de ativar, o
            login exigira senha e codigo de 6 digitos.
          </p>
          {enabled && (
            <>
              <p>Para desativar, informe sua senha atual e um codigo valido do autenticador.</p>
              <TextField
                size="small"
                label="Senha atual"
                type="password"
                autoComplete="current-password"
                value={password}
                onChange={({ target }) => setPassword(target.value)}
              />
              {codeField("Codigo 2FA")}
              <ButtonWithSpinner
                type="submit"
                variant="contained"
                color="error"
                loading={saving}
                disabled={!full || !password}
              >
                Desativar 2FA
              </ButtonWithSpinner>
            </>
          )}
          {!enabled && !setup && (
            <ButtonWithSpinner variant="contained" loading={saving} onClick={() => void begin()}>
              Configurar 2FA
            </ButtonWithSpinner>
          )}
          {!enabled && setup && (
            <>
              <p>Chave manual:</p>
              <code className={styles.secret} {...shownOnce}>
                {setup.secret}
              </code>
              {codeField("Codigo do autenticador")}
              <div className={styles.buttons}>
                <ButtonWithSpinner type="submit" variant="contained" loading={saving} disabled={!full}>
                  Ativar 2FA
                </ButtonWithSpinner>
                <Button disabled={saving} onClick={forget}>
                  Cancelar
                </Button>
              </div>
            </>
          )}
        </form>
        {!enabled && setup ? (
          <div className={styles.column}>
            {/* Drawn here, so that the secret goes to nobody else. */}
            <QRCodeSVG
              className={styles.code}
              value={setup.otpauthUrl}
              size={220}
              marginSize={2}
              title="QR Code 2FA"
            />
            <p>Escaneie antes de ativar.</p>
          </div>
        ) : (
          <div className={styles.box}>
            <h3>Bloqueio por IP</h3>
            <p>
              Configure no servidor a variavel SECURITY_ALLOWED_IPS com IPs ou redes CIDR permitidas. Vazio
              significa liberado para todos.
            </p>
          </div>
        )}
      </div>
    </section>
  );
}
