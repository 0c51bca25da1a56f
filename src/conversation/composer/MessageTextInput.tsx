/*
 * The composer's text field, whose text belongs to the owner: each change is reported and comes
 * back as inputMessage. Enter sends, Shift with Enter begins a new line, and the placeholder says
 * what has to happen before anybody can write.
 */
import InputBase from "@mui/material/InputBase";
import type { ClipboardEvent, KeyboardEvent, Ref } from "react";
import type { Ticket } from "../../attendance/tickets/ticket";
import { keptDraft } from "../../core/browser/typedWork";
import { t } from "../../core/i18n/t";
import styles from "./MessageTextInput.module.css";

interface Props {
  inputRef: Ref<HTMLTextAreaElement>;
  inputMessage: string;
  setInputMessage: (text: string) => void;
  ticketStatus: Ticket["status"];
  /** Somebody has to take the conversation first. */
  requiresAssumption: boolean;
  /** The channel takes nothing but approved templates now. */
  blockedByWindow: boolean;
  disabled: boolean;
  recording: boolean;
  handleSendMessage: () => void;
  handleInputPaste: (event: ClipboardEvent) => void;
}

/**
 * Statuses not listed here fall back to a translated text.
 */
const placeholders: Partial<Record<Ticket["status"], string>> = {
  open: "Digite sua mensagem...",
  closed: "Reabra o atendimento para enviar novas mensagens.",
};

/**
 * The first obstacle in the agent's way wins. An open ticket that must be taken and is also
 * blocked by the window asks to be taken first; a closed one asks to be reopened, even when the
 * window is blocked.
 */
function placeholderFor({ ticketStatus, requiresAssumption, blockedByWindow }: Props): string {
  if (requiresAssumption) return "Assuma o atendimento para responder.";
  if (blockedByWindow && ticketStatus === "open") return "Envie um template aprovado para continuar.";
  return placeholders[ticketStatus] ?? t("messagesInput.placeholderClosed");
}

export function MessageTextInput(props: Props) {
  const { inputMessage, setInputMessage, handleSendMessage } = props;
  const onKeyDown = (event: KeyboardEvent) => {
    // Enter also ends the choice of a character that is being composed.
    if (event.key !== "Enter" || event.shiftKey || event.nativeEvent.isComposing) return;
    // Without this the browser would also put a line break into the field.
    event.preventDefault();
    handleSendMessage();
  };
  return (
    <InputBase
      className={styles.field}
      data-recording={props.recording || undefined}
      inputRef={props.inputRef}
      inputProps={{ ...keptDraft, "aria-label": "Mensagem", enterKeyHint: "send", "data-next-step": true }}
      multiline
      maxRows={5}
      value={inputMessage}
      placeholder={placeholderFor(props)}
      disabled={props.disabled}
      onChange={({ target }) => setInputMessage(target.value)}
      onKeyDown={onKeyDown}
      onPaste={props.handleInputPaste}
    />
  );
}
