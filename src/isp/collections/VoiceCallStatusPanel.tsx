/*
 * Renders the state of a followed call, from its status and pressed keys to the recording. It
 * keeps no state and changes as the hook behind followed reports news.
 */
import CircularProgress from "@mui/material/CircularProgress";
import styles from "./collections.module.css";
import type { FollowedCall } from "./useVoiceCall";
import { voiceCallResultLabels, voiceCallStatusLabels } from "./voiceCollection";

interface Props {
  followed: FollowedCall;
  /** Tells the engine's own word for what went wrong. */
  showError?: boolean;
}

/** What becomes of an automatic call, as it happens. */
export function VoiceCallStatusPanel({ followed, showError }: Props) {
  const { call, inProgress, lost, recording } = followed;
  // Before a call has been placed there is nothing to tell, so the panel takes no room.
  if (!call) return null;
  const { status, result, digits, durationSec, error } = call;
  // A status or result without a label is shown as it came. A duration that is missing or 0 is
  // left out, since neither is greater than 0.
  return (
    <div role="status" className={styles.call}>
      <strong>
        {inProgress && <CircularProgress size={16} aria-hidden />}
        {voiceCallStatusLabels[status] ?? status}
      </strong>
      {result && <span>{voiceCallResultLabels[result] ?? result}</span>}
      {Boolean(digits?.length) && <span>Teclas: {digits?.join(", ")}</span>}
      {Number(durationSec) > 0 && <span>Duração: {durationSec}s</span>}
      {showError && error && <span className={styles.callError}>{error}</span>}
      {inProgress && lost && <span>Sem notícias da ligação no momento. Tentando novamente…</span>}
      {recording && <audio controls src={recording} aria-label="Gravação da ligação" />}
    </div>
  );
}
