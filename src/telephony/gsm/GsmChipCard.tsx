/*
 * Draws one GSM chip as a card with its port, model, number, signal, abilities and action buttons.
 * It holds no state and sends nothing: clicks go to the handlers in its props, and `isBusy` tells
 * which tool button shows its spinner. Values the modem didn't report are replaced by a text
 * saying so or left out.
 */
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import DiagnosisIcon from "@mui/icons-material/MonitorHeartOutlined";
import RestartIcon from "@mui/icons-material/RestartAlt";
import ChipIcon from "@mui/icons-material/SimCardOutlined";
import Button from "@mui/material/Button";
import LinearProgress from "@mui/material/LinearProgress";
import Tooltip from "@mui/material/Tooltip";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { chipTitle, type GsmChannel, portOf, signalPercent } from "./gsm";
import styles from "./gsm.module.css";

interface Props {
  chip: GsmChannel;
  /**
   * The position in the list, counted from 0 by the page; it goes to `chipTitle` together with the
   * chip.
   */
  place: number;
  /**
   * Asked with the last entry of each tuple in `actions`. Those names must match the ones the page
   * saves under, such as "restart", or the spinner won't turn.
   */
  isBusy: (action: string) => boolean;
  onSms: () => void;
  onCall: () => void;
  onDiagnose: () => void;
  onRestart: () => void;
  onRemove: () => void;
}

/**
 * The keys have to match `carrier` exactly, capitals included; another or a missing carrier gets
 * the blue set at the icon.
 */
const colors: Partial<Record<string, string>> = { VIVO: "#9333ea", CLARO: "#dc2626" };

/** One chip, with what its modem really says of itself. */
export function GsmChipCard({ chip, place, isBusy, ...on }: Props) {
  const { carrier, phoneNumber, signalDbm, status, settings } = chip;
  // Null settings become an empty object, so destructuring doesn't throw; the model then reads
  // "Modem USB" and neither ability badge appears.
  const { model, technology, voiceCapable, smsCapable } = settings ?? {};
  const title = chipTitle(chip, place);
  // Label, icon, handler, colour and action name, read by position below. `as const` keeps them as
  // tuples with literal types, which the `color` prop needs. Labels serve as React keys too, so
  // they must differ.
  const actions = [
    ["Diagnóstico AT", DiagnosisIcon, on.onDiagnose, "default", "diagnose"],
    ["Reiniciar Modem", RestartIcon, on.onRestart, "default", "restart"],
    ["Remover Chip", DeleteIcon, on.onRemove, "error", "remove"],
  ] as const;
  // The signal is tested by type and not by truth, so a reading of 0 would still count as read;
  // without a number the text says "não lido" and the bar is left out. The span inside each
  // tooltip gives it a plain element to attach to, whatever the button does while loading.
  return (
    <article className={styles.card} aria-label={title}>
      <header>
        <ChipIcon style={{ color: colors[carrier ?? ""] ?? "#2563eb" }} />
        <div>
          <h3>{title}</h3>
          <small>
            {portOf(chip)} • {model || "Modem USB"}
          </small>
        </div>
        {status && <StatusBadge>{status}</StatusBadge>}
      </header>
      <strong>{phoneNumber || "número não lido"}</strong>
      <div className={styles.signal}>
        <span>Sinal: {typeof signalDbm === "number" ? `${signalDbm} dBm` : "não lido"}</span>
        <StatusBadge>{technology || "tecnologia não lida"}</StatusBadge>
        {typeof signalDbm === "number" && (
          <LinearProgress variant="determinate" value={signalPercent(signalDbm)} aria-label="Sinal" />
        )}
      </div>
      <div className={styles.abilities}>
        {voiceCapable && <StatusBadge tone="success">Voz</StatusBadge>}
        {smsCapable && <StatusBadge tone="success">SMS</StatusBadge>}
      </div>
      <footer>
        <Button size="small" variant="outlined" onClick={on.onSms}>
          Enviar SMS
        </Button>
        <Button size="small" variant="outlined" onClick={on.onCall}>
          Chamar
        </Button>
        <span className={styles.tools}>
          {actions.map(([label, Icon, onClick, color, action]) => (
            <Tooltip key={label} title={label}>
              <span>
                <IconButtonWithSpinner
                  size="small"
                  color={color}
                  aria-label={label}
                  loading={isBusy(action)}
                  onClick={onClick}
                >
                  <Icon fontSize="small" />
                </IconButtonWithSpinner>
              </span>
            </Tooltip>
          ))}
        </span>
      </footer>
    </article>
  );
}
