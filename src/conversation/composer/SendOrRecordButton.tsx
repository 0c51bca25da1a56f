import CancelIcon from "@mui/icons-material/HighlightOffOutlined";
import MicIcon from "@mui/icons-material/MicNoneOutlined";
import ForwardIcon from "@mui/icons-material/ReplyOutlined";
import SendIcon from "@mui/icons-material/Send";
import IconButton from "@mui/material/IconButton";
import { takeCursor } from "../../core/browser/cursor";
import type { ComposerState } from "./composer";
import styles from "./MessageInput.module.css";
import { RecordingTimer } from "./RecordingTimer";

interface Props {
  /** Something is written, or files wait. */
  hasContent: boolean;
  loading: boolean;
  recording: ComposerState["recording"];
  canRecord: boolean;
  /** Messages are being chosen to be forwarded. */
  showSelectMessageCheckbox: boolean;
  requiresAssumption: boolean;
  handleSendMessage: () => void;
  handleOpenModalForward: () => void;
  handleStartRecording: () => void;
  handleUploadAudio: () => void;
  handleCancelAudio: () => void;
}

/** The button at the end of the row: it always does what comes next. */
export function SendOrRecordButton(props: Props) {
  const { loading, recording, showSelectMessageCheckbox: forwarding } = props;
  // Whatever else comes meanwhile: a microphone that is on can be seen and switched off.
  if (recording === "running") {
    return (
      <div className={styles.recording}>
        <IconButton color="error" aria-label="Cancelar gravação" onClick={props.handleCancelAudio}>
          <CancelIcon />
        </IconButton>
        <RecordingTimer />
        <IconButton
          color="primary"
          aria-label="Enviar gravação"
          // The browser may ask for the microphone first, and somebody writes elsewhere by then.
          ref={takeCursor}
          onClick={props.handleUploadAudio}
        >
          <SendIcon />
        </IconButton>
      </div>
    );
  }
  if (props.hasContent || forwarding) {
    return (
      <IconButton
        color="primary"
        aria-label={forwarding ? "Encaminhar mensagens selecionadas" : "Enviar mensagem"}
        disabled={props.requiresAssumption}
        onClick={forwarding ? props.handleOpenModalForward : props.handleSendMessage}
      >
        {forwarding ? <ForwardIcon className={styles.mirrored} /> : <SendIcon />}
      </IconButton>
    );
  }
  return (
    <IconButton
      aria-label="Gravar áudio"
      title="Gravar áudio"
      disabled={loading || recording === "starting" || !props.canRecord}
      onClick={props.handleStartRecording}
    >
      <MicIcon />
    </IconButton>
  );
}
