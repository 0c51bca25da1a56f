import CloseIcon from "@mui/icons-material/Close";
import IconButton from "@mui/material/IconButton";
import type { Message } from "../messages/message";
import { documentDisplayName, mediaKind, readSharedContact } from "../messages/messageMedia";
import { MarkdownWrapper } from "../text/MarkdownWrapper";
import styles from "./ReplyPreview.module.css";

interface Props {
  message: Message;
  disabled: boolean;
  onClear: () => void;
}

/** What was shared is data for machines; the preview only names it. */
function previewText(message: Message): string {
  const { body = "" } = message;
  const kind = mediaKind(message);
  if (kind === "location") return "📍 Localização";
  if (kind === "contact") return readSharedContact(body).name || "Contato compartilhado";
  if (kind === "document") return documentDisplayName(message);
  return body;
}

/** The message that is being answered. */
export function ReplyPreview({ message, disabled, onClear }: Props) {
  return (
    <div className={styles.reply}>
      <section className={styles.box} data-ours={message.fromMe || undefined} aria-label="Respondendo a">
        {!message.fromMe && message.contact?.name && <strong>{message.contact.name}</strong>}
        <div className={styles.text}>
          <MarkdownWrapper links={false}>{previewText(message)}</MarkdownWrapper>
        </div>
      </section>
      <IconButton size="small" aria-label="Cancelar resposta" disabled={disabled} onClick={onClear}>
        <CloseIcon fontSize="small" />
      </IconButton>
    </div>
  );
}
