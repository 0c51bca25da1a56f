/*
 * Shows the message being answered in a box, with a button that drops the answer. It holds no
 * state: the message comes from the owner, and the button only calls onClear, so the box stays
 * until the owner stops drawing it.
 */
import CloseIcon from "@mui/icons-material/Close";
import IconButton from "@mui/material/IconButton";
import type { Message } from "../messages/message";
import { wordsOf } from "../messages/messageMedia";
import { MarkdownWrapper } from "../text/MarkdownWrapper";
import styles from "./ReplyPreview.module.css";

interface Props {
  message: Message;
  disabled: boolean;
  onClear: () => void;
}

/** The message that is being answered. */
export function ReplyPreview({ message, disabled, onClear }: Props) {
  // The name appears only on messages from others whose contact has one; own messages get
  // data-ours instead, an attribute that is left out otherwise.
  return (
    <div className={styles.reply}>
      <section className={styles.box} data-ours={message.fromMe || undefined} aria-label="Respondendo a">
        {!message.fromMe && message.contact?.name && <strong>{message.contact.name}</strong>}
        <div className={styles.text}>
          <MarkdownWrapper links={false}>{wordsOf(message)}</MarkdownWrapper>
        </div>
      </section>
      <IconButton size="small" aria-label="Cancelar resposta" disabled={disabled} onClick={onClear}>
        <CloseIcon fontSize="small" />
      </IconButton>
    </div>
  );
}
