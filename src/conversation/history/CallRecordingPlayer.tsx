/*
 * Shows a note when there is no recording or no right to hear it, and otherwise a player whose
 * path is built from the recording's id.
 */
import AudioIcon from "@mui/icons-material/Headphones";
import styles from "./HistoryMedia.module.css";
import { PlayOnRequest } from "./PlayOnRequest";

interface Props {
  recordingId: number | string | null | undefined;
  canListen: boolean;
}

export function CallRecordingPlayer({ recordingId, canListen }: Props) {
  // Comes before the check of rights, so that a missing recording isn't announced as available.
  if (!recordingId) return <small className={styles.caption}>Sem gravação.</small>;
  if (!canListen) {
    return <small className={styles.caption}>Gravação disponível (sem permissão para ouvir).</small>;
  }
  const path = `/finished-tickets/recordings/${encodeURIComponent(recordingId)}`;
  return (
    <PlayOnRequest path={path} button="Ouvir gravação" icon={<AudioIcon />}>
      {(player) => <audio {...player} className={styles.recording} aria-label="Gravação da ligação" />}
    </PlayOnRequest>
  );
}
