/*
 * Draws one message of the conversation: an attachment if there is one, the text as Markdown, and
 * the choices offered below it. A chosen option is handed to the caller, which does the sending.
 */
import { MarkdownWrapper } from "../../conversation/text/MarkdownWrapper";
import { mediaUrl, safeLink } from "../../core/http/addresses";
import styles from "./VisitorTalk.module.css";
import type { WebchatButton, WebchatPublicMessage } from "./visitorService";

interface Props {
  message: WebchatPublicMessage;
  onChoose: (option: WebchatButton) => void;
}

export function VisitorBubble({ message, onChoose }: Props) {
  const { senderType, body, messageType, payload } = message;
  const isVisitor = senderType === "visitor";
  // If no link comes out of this, neither picture nor file link is drawn and the text stands
  // alone.
  const url = safeLink(mediaUrl(payload?.url));
  // The payload is checked at run time, so anything other than a list counts as no choices. The
  // visitor's own messages never offer any, even if their payload has some.
  const buttons = isVisitor || !Array.isArray(payload?.buttons) ? [] : payload.buttons;
  return (
    <>
      <div className={`${styles.bubble} ${isVisitor ? styles.visitor : styles.company}`}>
        {url && messageType === "image" && <img className={styles.picture} src={url} alt="Imagem enviada" />}
        {url && messageType !== "image" && (
          <a className={styles.file} href={url} target="_blank" rel="noopener noreferrer">
            📎 {payload?.fileName || "Abrir arquivo"}
          </a>
        )}
        <MarkdownWrapper>{body}</MarkdownWrapper>
      </div>
      {buttons.length > 0 && (
        <div className={styles.options}>
          {buttons.map((option) => (
            <button
              key={String(option.id)}
              type="button"
              className={styles.option}
              onClick={() => onChoose(option)}
            >
              {option.title}
            </button>
          ))}
        </div>
      )}
    </>
  );
}
