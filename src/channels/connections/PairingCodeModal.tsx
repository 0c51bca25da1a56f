/*
 * Asks for a telephone number, requests a pairing code for the connection and shows it with a
 * countdown. Submitting the form runs generate, which clears the old code, waits for the service
 * and then sets code and seconds together; an effect counts these down. PairingCodeModal mounts
 * the inner component only while the dialog is open for a connection, so number, code and clock
 * start afresh each time.
 */
import CodeIcon from "@mui/icons-material/PinOutlined";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useEffect, useState } from "react";
import { copyToClipboard } from "../../core/browser/copyToClipboard";
import { useIsShown } from "../../core/data/useIsShown";
import { useSave } from "../../core/data/useSave";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { formatPairingCode } from "./connectionFormats";
import styles from "./PairingCodeModal.module.css";
import { requestPairingCode } from "./sessionService";

interface Props {
  open: boolean;
  onClose: () => void;
  /**
   * Null, undefined and 0 all mean that there is nothing to pair, and keep the dialog from being
   * rendered.
   */
  whatsAppId: number | null | undefined;
}

/**
 * Each text is also its React key, so no two steps may read the same.
 */
const steps = [
  "Abra o WhatsApp no celular.",
  "Acesse Dispositivos conectados.",
  "Escolha conectar com número de telefone/código.",
  "Digite o código exibido abaixo.",
];

/** The code runs out while somebody looks for it. */
const bringIntoView = (place: HTMLElement | null) => place?.scrollIntoView({ block: "nearest" });

function Pairing({ onClose, whatsAppId }: { onClose: () => void; whatsAppId: number }) {
  const [number, setNumber] = useState("");
  const [code, setCode] = useState("");
  // Means something only while code is set. It stops at 0, and the code stays on screen until
  // another is generated or the dialog closes.
  const [secondsLeft, setSecondsLeft] = useState(0);
  const { saving, run } = useSave();
  const isShown = useIsShown();

  // The effect depends on this flag instead of on the seconds, so the interval is not torn down
  // and rebuilt at every tick. It turns false at 0, and the cleanup then stops the clock.
  const counts = code !== "" && secondsLeft > 0;
  useEffect(() => {
    if (!counts) return;
    // Uses the previous value, because this closure lives for many ticks and would otherwise see
    // the seconds of the render that started it. From 3 it goes 2, 1, 0, and Math.max keeps a late
    // tick from going below 0.
    const clock = setInterval(() => setSecondsLeft((left) => Math.max(0, left - 1)), 1000);
    // Runs when the code changes, when the countdown ends and when the dialog unmounts, so no two
    // clocks count the same seconds.
    return () => clearInterval(clock);
  }, [counts, code]);

  const generate = () =>
    run(async () => {
      // Takes the old code off the screen before the request. A failed request thus leaves no
      // stale code behind, and the code block mounts anew for the next one, which makes its ref
      // scroll it into view again.
      setCode("");
      const { pairingCode, expiresIn } = await requestPairingCode(whatsAppId, number);
      // A code of a closed dialog must not be taken for that of the next one.
      if (!isShown()) return;
      // Throwing here leaves code and countdown unset and skips the success toast.
      if (!pairingCode) throw new Error("O WhatsApp não enviou um código. Tente de novo.");
      setCode(pairingCode);
      // A missing or zero lifetime becomes 60 seconds; a given one, such as 180, is used as it is.
      setSecondsLeft(expiresIn || 60);
      toast.success("Código de pareamento gerado.");
    });
  // Asks for one digit and no more: "+" or blanks do not pass, "(11) 9" does. The number is sent
  // as typed. Both the submit handler and the button check this.
  const ready = /\d/.test(number);
  const written = formatPairingCode(code);

  return (
    <DialogFrame
      onClose={onClose}
      title="Conectar WhatsApp por código"
      closeText="Fechar janela"
      isDirty={code !== ""}
    >
      <DialogForm onSubmit={() => ready && void generate()}>
        <DialogContent dividers className={styles.content}>
          <div className={styles.help}>
            <strong>
              <CodeIcon fontSize="small" /> Use quando preferir parear sem escanear QR Code.
            </strong>
            <p>
              Informe o número do WhatsApp com DDI. Para Brasil, pode digitar DDD + número que o sistema
              adiciona o 55 automaticamente.
            </p>
            <ol>
              {steps.map((step) => (
                <li key={step}>{step}</li>
              ))}
            </ol>
          </div>
          <TextField
            autoFocus
            fullWidth
            size="small"
            type="tel"
            label="Número do WhatsApp"
            placeholder="5511955550000"
            value={number}
            onChange={({ target }) => setNumber(target.value)}
            slotProps={{ htmlInput: { readOnly: saving } }}
          />
          {code && (
            <div ref={bringIntoView} className={styles.code}>
              <span>Código temporário</span>
              <strong>{written}</strong>
              <span>Expira em {secondsLeft}s. Se expirar, gere outro código.</span>
              <Button
                size="small"
                variant="outlined"
                onClick={() => void copyToClipboard(written, { said: "Código copiado." })}
              >
                Copiar código
              </Button>
            </div>
          )}
        </DialogContent>
        <DialogActions>
          <Button color="inherit" onClick={onClose}>
            Cancelar
          </Button>
          <ButtonWithSpinner
            type="submit"
            variant="contained"
            startIcon={<CodeIcon />}
            loadingPosition="start"
            loading={saving}
            disabled={!ready}
          >
            Gerar código
          </ButtonWithSpinner>
        </DialogActions>
      </DialogForm>
    </DialogFrame>
  );
}

/** Pairs a connection with a telephone on which somebody types a code. The card tells when it has worked. */
export function PairingCodeModal({ open, whatsAppId, onClose }: Props) {
  // The key remounts the dialog when the connection changes, so a number or code entered for one
  // connection cannot show up under another.
  return open && whatsAppId ? <Pairing key={whatsAppId} whatsAppId={whatsAppId} onClose={onClose} /> : null;
}
