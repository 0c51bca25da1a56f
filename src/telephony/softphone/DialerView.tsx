/*
 * Draws the telephone from the softphone's store: trouble with the registration, the call at hand,
 * its controls, the number and the keypad. Clicks and typing go to the softphone's methods or
 * straight into the store, and the changed store draws the view again. Two derived values steer
 * the layout: calling, for a call in any stage, and ringing, for an invitation not yet
 * established. Once a call is established, the controls appear and a hint takes the place of the
 * number form.
 */
import BackspaceIcon from "@mui/icons-material/BackspaceOutlined";
import HangUpIcon from "@mui/icons-material/CallEnd";
import InfoIcon from "@mui/icons-material/InfoOutlined";
import MicIcon from "@mui/icons-material/Mic";
import MicOffIcon from "@mui/icons-material/MicOff";
import PauseIcon from "@mui/icons-material/Pause";
import PhoneIcon from "@mui/icons-material/Phone";
import TransferIcon from "@mui/icons-material/PhoneForwarded";
import ResumeIcon from "@mui/icons-material/PlayArrow";
import SpeakerIcon from "@mui/icons-material/VolumeUp";
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import TextField from "@mui/material/TextField";
import { type ReactNode, type RefObject, useEffect, useEffectEvent, useRef, useState } from "react";
import { useStore } from "zustand";
import { takeCursor } from "../../core/browser/cursor";
import { formatCountdown } from "../../core/format/durations";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import type { Softphone } from "./createSoftphone";
import { isNativeCallPlatform } from "./nativeCall";
import styles from "./softphone.module.css";
import { isUsable, sanitizeDialString } from "./softphoneConfig";
import { answerButtonId, hasCall, partyLabel } from "./softphoneStore";

/**
 * The order is that of a telephone's keypad, row by row, and the buttons are drawn in it.
 */
const keys = ["1", "2", "3", "4", "5", "6", "7", "8", "9", "*", "0", "#"];

/**
 * The clock is read anew at each tick instead of counting up, so late timers, as in a background
 * tab, don't make it fall behind. After 61,900 ms it shows 61 seconds. A start later than the last
 * reading gives 0 and no negative time.
 */
function CallTime({ since }: { since: number }) {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    // The timer must end with the component, or it would go on ticking after the call.
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, []);
  return (
    <span className={styles.time}>{formatCountdown(Math.max(0, Math.floor((now - since) / 1000)))}</span>
  );
}

interface ControlProps {
  on?: boolean;
  /** What it does is under way. */
  busy?: boolean;
  disabled?: boolean;
  icon: ReactNode;
  onClick: () => void;
  children: ReactNode;
}

/**
 * A busy control is only marked, not disabled, so it can still be pressed and its onClick must
 * refuse by itself. The attribute is left out when not busy, because React would otherwise write
 * data-busy="false", which a selector for the bare attribute still matches.
 */
const Control = ({ on = false, busy = false, icon, children, ...others }: ControlProps) => (
  <Button
    {...others}
    data-busy={busy || undefined}
    size="small"
    className={styles.control}
    variant={on ? "contained" : "outlined"}
    aria-pressed={on}
  >
    {icon}
    {children}
  </Button>
);

/**
 * Whether it is narrow matters only for the cursor: then this view never moves it to the number
 * field.
 */
interface Props {
  softphone: Softphone;
  narrow: boolean;
}

/**
 * The ref belongs to DialerView, because the keypad outside this form also puts the cursor into
 * the field.
 */
interface NumberProps {
  softphone: Softphone;
  calling: boolean;
  field: RefObject<HTMLInputElement | null>;
}

/** The number to call. */
function NumberForm({ softphone, calling, field }: NumberProps) {
  const number = useStore(softphone.store, (state) => state.number);
  const { setState } = softphone.store;
  return (
    <form
      onSubmit={(event) => {
        event.preventDefault();
        // The form stays while a call rings or is being set up, so Enter can still arrive here.
        // Without the check it would dial a second time in the middle of a call.
        if (!calling) void softphone.dialNumber();
      }}
    >
      <TextField
        inputRef={field}
        fullWidth
        size="small"
        className={styles.number}
        placeholder="Digite o numero..."
        value={number}
        onChange={({ target }) => setState({ number: sanitizeDialString(target.value) })}
        slotProps={{
          htmlInput: { "aria-label": "Numero", inputMode: "tel" },
          input: {
            endAdornment: number && (
              <IconButton
                size="small"
                aria-label="Apagar digito"
                // With the last digit it leaves the page, and the cursor with it.
                onMouseDown={(event) => event.preventDefault()}
                onClick={() => setState({ number: number.slice(0, -1) })}
              >
                <BackspaceIcon fontSize="small" />
              </IconButton>
            ),
          },
        }}
      />
    </form>
  );
}

/** The call, or the number to call; keys under both. */
export function DialerView({ softphone, narrow }: Props) {
  // Without a selector each change in the store draws this view again, which it needs, as it reads
  // most of the state.
  const state = useStore(softphone.store);
  const { setState } = softphone.store;
  const { config, status, established, held, muted, dialing, number, registered, transferTarget } = state;
  const calling = hasCall(state);
  const field = useRef<HTMLInputElement>(null);
  // Only for whoever opens the telephone: after a call, what is typed next would call somebody.
  const begin = useEffectEvent(() => {
    // Nothing is focused if the view opens in the middle of a call, for instance when one rings.
    if (!narrow && !calling) takeCursor(field.current);
  });
  // The empty list makes this run on mount alone. The effect event lets begin read the current
  // values without listing them; as dependencies they would bring the cursor back when a call
  // ends.
  useEffect(() => begin(), []);
  const [holding, setHolding] = useState(false);
  // Remembers that there has been a call since the view was mounted. Set while rendering, it takes
  // effect before anything is painted, and the check for !called keeps that from repeating without
  // end. So data-ended is false on first opening and true once a call is over, until the next one
  // begins.
  const [called, setCalled] = useState(calling);
  if (calling && !called) setCalled(true);
  // Only an incoming call rings here. An outgoing one has no invitation and gets the caption
  // "Chamando..." until it is established.
  const ringing = state.invitation !== null && !established;
  const native = isNativeCallPlatform();
  // The order counts: a call on hold is established too, so hold must be asked first or "Em
  // espera" would never show.
  const caption = () => {
    if (ringing) return "Chamada recebida";
    if (held) return "Em espera";
    return established ? "Em chamada" : "Chamando...";
  };
  return (
    <div className={styles.dialer} data-ringing={ringing} data-ended={called && !calling}>
      {status === "erro" && (
        <Alert
          severity="error"
          action={
            <Button
              color="inherit"
              size="small"
              disabled={calling}
              onClick={() => void softphone.registerExtension({ force: true, skipDeviceLoad: true })}
            >
              Tentar novamente
            </Button>
          }
        >
          {state.lastError || "Nao foi possivel registrar o ramal."}
        </Alert>
      )}
      {config && !isUsable(config) && (
        <p className={styles.refusal}>{config.message || "Softphone indisponivel para este usuario."}</p>
      )}
      {calling && (
        <section className={styles.call} aria-live="polite" data-toasts-below>
          <div>
            <small>{caption()}</small>
            <strong>{partyLabel(state)}</strong>
          </div>
          {state.startedAt !== null && <CallTime since={state.startedAt} />}
        </section>
      )}
      {established && (
        <div className={styles.controls}>
          <Control
            on={muted}
            icon={muted ? <MicOffIcon fontSize="small" /> : <MicIcon fontSize="small" />}
            onClick={softphone.toggleMute}
          >
            Mudo
          </Control>
          {native && (
            <Control
              on={state.speaker}
              icon={<SpeakerIcon fontSize="small" />}
              onClick={softphone.toggleSpeaker}
            >
              Viva-voz
            </Control>
          )}
          <Control
            on={held}
            icon={held ? <ResumeIcon fontSize="small" /> : <PauseIcon fontSize="small" />}
            // On a slow line, whoever presses it again would talk before the customer.
            busy={holding}
            onClick={async () => {
              // A second press while the first is under way is dropped; it would otherwise take
              // the hold back.
              if (holding) return;
              setHolding(true);
              // Waiting here keeps the control marked busy until the softphone has finished the
              // change.
              await softphone.toggleHold();
              setHolding(false);
            }}
          >
            {held ? "Retomar" : "Espera"}
          </Control>
          <Control
            on={state.transferring}
            disabled={config?.permissions?.transfer !== true}
            icon={<TransferIcon fontSize="small" />}
            onClick={() => setState({ transferring: !state.transferring })}
          >
            Transferir
          </Control>
        </div>
      )}
      {established && state.transferring && (
        <form
          className={styles.transfer}
          onSubmit={(event) => {
            // Keeps the browser from loading the page anew. The target is not passed along, since
            // it already lies in the store.
            event.preventDefault();
            void softphone.transferCall();
          }}
        >
          <TextField
            autoFocus
            fullWidth
            size="small"
            placeholder="Ramal ou numero"
            value={transferTarget}
            slotProps={{ htmlInput: { "aria-label": "Ramal ou numero", inputMode: "tel" } }}
            onChange={({ target }) => setState({ transferTarget: sanitizeDialString(target.value) })}
          />
          <Button type="submit" variant="contained" disabled={!transferTarget}>
            OK
          </Button>
        </form>
      )}
      {established ? (
        <p className={styles.hint}>
          <InfoIcon fontSize="inherit" /> O teclado envia os digitos para a chamada (URA, menus).
        </p>
      ) : (
        <NumberForm softphone={softphone} calling={calling} field={field} />
      )}
      <div className={styles.keypad}>
        {keys.map((key) => (
          <Button
            key={key}
            data-key={key}
            variant="outlined"
            onClick={({ detail }) => {
              // The same keys serve before and during a call; the view hands over the key and
              // leaves its meaning to the softphone. A click's detail is 0 when it comes from the
              // keyboard and at least 1 from a pointer, which tells the two apart below. During an
              // established call the number field is not mounted, so the ref is null and the
              // cursor stays where it is.
              softphone.pressKey(key);
              // Enter calls then. Whoever presses the keys by keyboard stays on them.
              if (detail > 0 && !narrow) field.current?.focus();
            }}
          >
            {key}
          </Button>
        ))}
      </div>
      <div className={styles.actions}>
        {ringing && (
          <ButtonWithSpinner
            id={answerButtonId}
            variant="contained"
            className={styles.answer ?? ""}
            startIcon={<PhoneIcon />}
            // The microphone may take its time, and "Desligar" comes to lie here.
            loading={status === "completando chamada"}
            loadingPosition="start"
            onClick={() => void softphone.answerIncoming()}
          >
            Atender
          </ButtonWithSpinner>
        )}
        {!calling && (
          <ButtonWithSpinner
            variant="contained"
            startIcon={<PhoneIcon />}
            loading={dialing}
            loadingPosition="start"
            disabled={config?.permissions?.dial !== true || !registered || !number}
            onClick={() => void softphone.dialNumber()}
          >
            {dialing ? "Ligando..." : "Ligar"}
          </ButtonWithSpinner>
        )}
        {calling && (
          <Button
            variant="contained"
            className={styles.hangUp}
            startIcon={<HangUpIcon />}
            onClick={softphone.hangUp}
          >
            {ringing ? "Recusar" : "Desligar"}
          </Button>
        )}
      </div>
    </div>
  );
}
