import CancelIcon from "@mui/icons-material/DeleteOutlined";
import SendIcon from "@mui/icons-material/Send";
import IconButton from "@mui/material/IconButton";
import { useStore } from "zustand";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { isUnsentRecording } from "./composer";
import styles from "./MessageInput.module.css";
import { sendAudioFiles } from "./sendAudioFiles";
import type { Sender } from "./sender";
import { UploadProgress } from "./UploadProgress";
import { dropAudioFiles } from "./waitingFiles";

interface Props {
  sender: Sender;
  /** The conversation takes no answer now. */
  disabled: boolean;
}

/** Sound files that wait; nothing else can be done until they are sent or dropped. */
export function AudioUploadView({ sender, disabled }: Props) {
  const { composer } = sender;
  const { pendingAudioFiles, uploadProgress, outgoing } = useStore(composer);
  const [file] = pendingAudioFiles;
  const loading = outgoing.some(({ files }) => files === pendingAudioFiles);
  return (
    <div className={styles.audio}>
      <IconButton aria-label="Cancelar áudio" color="error" onClick={() => dropAudioFiles(composer)}>
        <CancelIcon />
      </IconButton>
      {loading ? (
        <UploadProgress progress={uploadProgress} />
      ) : (
        <span className={styles.audioName}>
          {isUnsentRecording(file) ? "Gravação não enviada" : file?.name}
        </span>
      )}
      <IconButtonWithSpinner
        aria-label="Enviar áudio"
        color="primary"
        // A file was chosen just now. A recording may turn up while somebody writes elsewhere.
        autoFocus={!isUnsentRecording(file)}
        disabled={disabled}
        loading={loading}
        onClick={() => void sendAudioFiles(sender)}
      >
        <SendIcon />
      </IconButtonWithSpinner>
    </div>
  );
}
