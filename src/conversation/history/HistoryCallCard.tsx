/*
 * Sums up one call: direction, time, duration, outcome and keys, with the recording below. Whether
 * there is something to hear, and whether it may be heard, is left to `CallRecordingPlayer`.
 */
import PhoneIcon from "@mui/icons-material/PhoneOutlined";
import { CallRecordingPlayer } from "./CallRecordingPlayer";
import styles from "./HistoryCallCard.module.css";
import { callStatusLabel, formatCallDuration, formatHistoryDateTime } from "./historyFormats";
import type { TicketHistoryItem } from "./ticketHistory";

interface Props {
  call: TicketHistoryItem["call"];
  at: string | null | undefined;
  canListen: boolean;
}

export function HistoryCallCard({ call, at, canListen }: Props) {
  // Without a call every field is undefined and the card still appears: the heading is the plain
  // "Ligação", keys and result are left out, and the player says that there is no recording.
  const { direction, durationSec, status, digits, result, recordingId } = call ?? {};
  return (
    <div className={styles.card}>
      <div className={styles.head}>
        <PhoneIcon fontSize="small" />
        <strong>{direction === "inbound" ? "Ligação recebida" : "Ligação"}</strong>
        <span>{formatHistoryDateTime(at)}</span>
      </div>
      <p>
        Duração: {formatCallDuration(durationSec)} · Resultado: {callStatusLabel(status)}
        {!!digits?.length && ` · teclas ${digits.join(", ")}`}
        {result && ` · ${result}`}
      </p>
      <CallRecordingPlayer recordingId={recordingId} canListen={canListen} />
    </div>
  );
}
