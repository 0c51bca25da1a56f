/*
 * Draws one message of a conversation, with the day and the closing and opening times above it
 * where they are due. The row carries data attributes that styles and the scrolling list rely on;
 * inside it the bubble first sorts out missed calls and notices, then puts together sender,
 * content and time. Everything comes from the props, and memo skips a row whose props are
 * unchanged, so a changed message must arrive as a new object.
 */
import DeletedIcon from "@mui/icons-material/Block";
import MissedIcon from "@mui/icons-material/CallMissed";
import CallIcon from "@mui/icons-material/Phone";
import { type CSSProperties, memo, useId } from "react";
import { DocumentCard } from "../../conversation/messages/bubble/DocumentCard";
import { MessageMedia } from "../../conversation/messages/bubble/MessageMedia";
import type { MessageRowProps } from "../../conversation/messages/MessageRow";
import { isNotice, type Message } from "../../conversation/messages/message";
import {
  captionOf,
  documentDisplayName,
  hasMedia,
  hasText,
  mediaKind,
  wordsOf,
} from "../../conversation/messages/messageMedia";
import { InteractiveOptionsBlock } from "../../conversation/text/InteractiveOptionsBlock";
import { MarkdownWrapper } from "../../conversation/text/MarkdownWrapper";
import { isPixCopyPaste, sanitizePixCode } from "../../conversation/text/pixCode";
import { copyToClipboard } from "../../core/browser/copyToClipboard";
import { straightText } from "../../core/format/straightText";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { AckTicks } from "../list/AckTicks";
import { mediaPreviewLabels, rareClock, rareDayLabel } from "../rareLabels";
import styles from "./RareMessageList.module.css";

const senderColors = ["#06cf9c", "#d36f00", "#a5b337", "#e542a3", "#53bdeb", "#ff7a5c", "#7f66ff", "#00a5f4"];

/** Everybody in a group keeps a colour. */
function senderColor(name: string): string {
  // Adds up the character codes, so the same name has the same colour everywhere without anything
  // being stored. "Ana" gives 65 + 110 + 97 = 272, and 272 % 8 = 0, the first colour. Different
  // people can share a colour, and adding or moving a colour changes who gets which.
  let sum = 0;
  for (let place = 0; place < name.length; place++) sum += name.charCodeAt(place);
  return senderColors[sum % senderColors.length]!;
}

/**
 * Must stand at the start of the text: "Chamada de voz perdida" fits, "Recebi uma chamada de voz"
 * does not.
 */
const callText = /^(?:ligação|chamada) de (?:voz|vídeo)/i;

const longestQuote = 160;

/** A picture or sound without a text is named, as in the lists; its file's name says nothing. */
function quotedWords(quoted: Message): string {
  // Kinds without a preview label, and documents, fall back to the message's own words.
  const media = mediaPreviewLabels[mediaKind(quoted)];
  return media && mediaKind(quoted) !== "document" ? captionOf(quoted) || media.label : wordsOf(quoted);
}

function Quote({ quoted }: { quoted: Message }) {
  // A quoted contact whose name is missing or empty is shown as "Contato".
  const name = quoted.fromMe ? "Você" : quoted.contact?.name || "Contato";
  return (
    <span className={styles.quote}>
      <strong>{name}</strong>
      {quotedWords(quoted).slice(0, longestQuote)}
    </span>
  );
}

function Meta({ message }: { message: Message }) {
  const { isEdited, createdAt, fromMe, ack } = message;
  // The ticks tell how far a message of one's own has come, so received messages have none.
  return (
    <span className={styles.meta}>
      {isEdited && "Editada "}
      {rareClock(createdAt)}
      {fromMe && <AckTicks ack={ack} size={15} />}
    </span>
  );
}

function Content({ message }: { message: Message }) {
  const { body = "", quotedMsg, mediaUrl, isDeleted } = message;
  // Must come before all else: a deleted message may still have its body, quote or media, and none
  // of it is to be shown.
  if (isDeleted) {
    return (
      <span className={styles.deleted}>
        <DeletedIcon fontSize="inherit" /> Mensagem apagada
      </span>
    );
  }
  const caption = captionOf(message);
  // The text alone tells a call, so a message with a media address is not taken for one even if
  // its words fit.
  const isCall = !mediaUrl && callText.test(body);
  const isFile = hasMedia(message) && mediaKind(message) === "file";
  // A file whose body merely repeats its name would show that name twice, on the card and below
  // it. The body is trimmed first, so spaces around the name make no difference.
  const isNameOnly = isFile && straightText(body.trim()) === documentDisplayName(message);
  return (
    <>
      {quotedMsg && <Quote quoted={quotedMsg} />}
      {isCall && (
        <span className={styles.call}>
          <CallIcon /> {body}
        </span>
      )}
      {isFile && <DocumentCard message={message} />}
      {!isCall && !isFile && hasMedia(message) && <MessageMedia message={message} readOnly={false} />}
      {!isCall && !isNameOnly && hasText(message) && body && <InteractiveOptionsBlock message={message} />}
      {caption && <MarkdownWrapper>{caption}</MarkdownWrapper>}
      {isPixCopyPaste(body) && (
        <button
          type="button"
          className={styles.pix}
          onClick={() => void copyToClipboard(sanitizePixCode(body), { said: "Código Pix copiado." })}
        >
          Copiar código Pix
        </button>
      )}
    </>
  );
}

/** A picture or film alone carries the time itself. */
const isPictureAlone = (message: Message): boolean =>
  !message.isDeleted &&
  !message.quotedMsg &&
  hasMedia(message) &&
  ["image", "video", "gif"].includes(mediaKind(message)) &&
  !captionOf(message) &&
  !(hasText(message) && message.body);

function Bubble({ message, begins, isGroup }: Pick<MessageRowProps, "message" | "begins" | "isGroup">) {
  const { fromMe, contact, body, createdAt } = message;
  // Has a fixed wording and does not use the body. Like a notice, it returns without a bubble, so
  // it has no side, no ticks and no message id in the page.
  if (message.mediaType === "call_log") {
    return (
      <span className={styles.notice}>
        <MissedIcon fontSize="inherit" /> Chamada de voz/vídeo perdida às {rareClock(createdAt)}
      </span>
    );
  }
  if (isNotice(message)) {
    return (
      <span className={styles.notice}>
        <MarkdownWrapper>{body}</MarkdownWrapper>
      </span>
    );
  }
  // The name stands over the first bubble of a run only, and only for others in a group. Without a
  // name this is falsy and no heading is drawn.
  const sender = isGroup && begins && !fromMe && contact?.name;
  return (
    <div
      className={styles.bubble}
      id={`message-${message.id}`}
      data-side={fromMe ? "out" : "in"}
      data-first={begins || undefined}
      data-picture={isPictureAlone(message) || undefined}
      data-bare={(!message.isDeleted && message.mediaType === "sticker") || undefined}
      dir="auto"
    >
      {sender && (
        <strong className={styles.sender} style={{ "--sender": senderColor(sender) } as CSSProperties}>
          {sender}
        </strong>
      )}
      <Content message={message} />
      <Meta message={message} />
    </div>
  );
}

/** One message as messengers draw it. */
export const RareMessageRow = memo(function RareMessageRow({
  message,
  day,
  closedAt,
  openedAt,
  begins,
  newest,
  isGroup,
}: MessageRowProps) {
  // The row is labelled by its own id, so its whole content serves as its accessible name.
  const id = useId();
  // Goes on each row as data-day, while the visible chip appears only where day is set.
  // RareMessageList looks up data-day under the top edge and the time element directly inside the
  // row, so neither can be renamed or wrapped alone.
  const dayLabel = rareDayLabel(message.createdAt);
  return (
    <div
      id={id}
      role="article"
      aria-labelledby={id}
      tabIndex={-1}
      className={styles.row}
      data-row
      data-day={dayLabel}
      data-begins={begins || undefined}
      data-newest={newest || undefined}
    >
      {day && <time className={styles.day}>{dayLabel}</time>}
      {openedAt && (
        <span className={styles.notice}>
          Conversa encerrada: {closedAt}
          <br />
          Conversa iniciada: {openedAt}
        </span>
      )}
      <RowBoundary record={message}>
        <Bubble message={message} begins={begins} isGroup={isGroup} />
      </RowBoundary>
    </div>
  );
});
