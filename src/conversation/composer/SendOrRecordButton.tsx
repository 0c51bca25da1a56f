import SendIcon from "@mui/icons-material/Send";
import IconButton from "@mui/material/IconButton";

interface Props {
  inputMessage: string;
  loading: boolean;
  requiresAssumption: boolean;
  handleSendMessage: () => void;
}

export function SendOrRecordButton({ inputMessage, loading, requiresAssumption, handleSendMessage }: Props) {
  return (
    <IconButton
      color="primary"
      aria-label="Enviar mensagem"
      disabled={loading || requiresAssumption || !inputMessage}
      onClick={handleSendMessage}
    >
      <SendIcon />
    </IconButton>
  );
}
