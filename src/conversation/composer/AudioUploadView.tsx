import CancelIcon from "@mui/icons-material/DeleteOutlined";
import SendIcon from "@mui/icons-material/Send";
import IconButton from "@mui/material/IconButton";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { isUnsentRecording } from "./composer";
import styles from "./MessageInput.module.css";
import { UploadProgress } from "./UploadProgress";

interface Props {
  files: File[];
  loading: boolean;
  uploadProgress: number;
  onCancel: () => void;
  onSend: () => void;
}

/** Sound files that wait; nothing else can be done until they are sent or dropped. */
export function AudioUploadView({ files, loading, uploadProgress, onCancel, onSend }: Props) {
  const [file] = files;
  return (
    <div className={styles.audio}>
      <IconButton aria-label="Cancelar áudio" color="error" onClick={onCancel}>
        <CancelIcon />
      </IconButton>
      {loading ? (
        <UploadProgress progress={uploadProgress} />
      ) : (
        <span className={styles.audioName}>
          {isUnsentRecording(file) ? "Falha no envio da gravação" : file?.name}
        </span>
      )}
      <IconButtonWithSpinner
        aria-label="Enviar áudio"
        color="primary"
        autoFocus
        loading={loading}
        onClick={onSend}
      >
        <SendIcon />
      </IconButtonWithSpinner>
    </div>
  );
}
