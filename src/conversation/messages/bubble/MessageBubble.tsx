/*
 * Draws one entry of a conversation as a notice, a missed call or a speech bubble. MessageBubble
 * picks the form, and the bubble puts together author, forwarding mark, media, words and time from
 * the message's fields. The actions come from outside and are optional: without them the options
 * button, the forward checkbox and the reply by double click fall away, and media is shown
 * read-only. Notices take no actions at all.
 */
import DeletedIcon from "@mui/icons-material/Block";
import CallIcon from "@mui/icons-material/CallMissed";
import ChevronIcon from "@mui/icons-material/ExpandMore";
import ForwardedIcon from "@mui/icons-material/Reply";
import type { MouseEvent, ReactNode } from "react";
import { InteractiveOptionsBlock } from "../../text/InteractiveOptionsBlock";
import { MarkdownWrapper } from "../../text/MarkdownWrapper";
import { isPixCopyPaste } from "../../text/pixCode";
import { isNotice, type Message } from "../message";
import { captionOf, hasMedia, hasText } from "../messageMedia";
import { hourOf } from "../messageTime";
import { ForwardSelectCheckbox } from "./ForwardSelectCheckbox";
import styles from "./MessageBubble.module.css";
import { MessageMedia } from "./MessageMedia";
import { MessageTime } from "./MessageTime";
import { messageAuthor } from "./messageAuthor";
import { PixCopyButton } from "./PixCopyButton";
import { QuotedMessage } from "./QuotedMessage";

/** What a message offers in a conversation that goes on. */
export interface MessageActions {
  /**
   * The button is the options button that was pressed, for a receiver that needs an element to
   * place its menu by.
   */
  offer: (message: Message, button: HTMLElement) => void;
  reply: (message: Message) => void;
}

interface Props {
  message: Message;
  isGroup: boolean;
  /** None in a conversation that is only read. */
  actions?: MessageActions;
  /** Messages are being chosen to be forwarded. */
  selecting: boolean;
}

function ActionsButton({ message, actions }: Pick<Props, "message" | "actions">) {
  // Only a conversation without actions lacks the button; a deleted message keeps it, but
  // disabled.
  if (!actions) return null;
  return (
    <button
      type="button"
      className={styles.actions}
      aria-label="Opções da mensagem"
      aria-haspopup="menu"
      disabled={message.isDeleted}
      onClick={({ currentTarget }) => actions.offer(message, currentTarget)}
    >
      <ChevronIcon fontSize="small" />
    </button>
  );
}

function Notice({ message }: { message: Message }) {
  // The element id has the same form as a speech bubble's, so either can be found in the page by
  // the message's id.
  return (
    <div className={styles.notice} id={`message-${message.id}`}>
      <MarkdownWrapper>{message.body}</MarkdownWrapper> <small>{hourOf(message.createdAt)}</small>
    </div>
  );
}

function MissedCall({ message, isGroup, actions }: Props) {
  return (
    <div className={styles.call}>
      <ActionsButton message={message} actions={actions} />
      {isGroup && message.contact?.name && <strong>{message.contact.name}</strong>}
      <CallIcon />
      Chamada de voz/vídeo perdida às {hourOf(message.createdAt)}
    </div>
  );
}

/**
 * Leads in to the reaction, which Text takes from the body. A contact without a name leaves just
 * "reagiu... ", with no stray space before it.
 */
function reactionLine({ fromMe, contact }: Message): string {
  return fromMe ? "Você reagiu... " : `${contact?.name ? `${contact.name} ` : ""}reagiu... `;
}

function Text({ message }: { message: Message }): ReactNode {
  const { body, quotedMsg, mediaType } = message;
  // The parts below are tested one by one, because a message may hold several, such as a
  // quotation, words and a Pix code to copy. Words and caption exclude each other, as captionOf
  // returns an empty string wherever hasText is true. An image with a stored file and the body
  // "Segue a foto" fails hasText, so its body appears once, as the caption.
  const caption = captionOf(message);
  return (
    <>
      {quotedMsg && <QuotedMessage quoted={quotedMsg} />}
      {hasText(message) && <InteractiveOptionsBlock message={message} />}
      {caption && <MarkdownWrapper>{caption}</MarkdownWrapper>}
      {body && isPixCopyPaste(body) && <PixCopyButton code={body} />}
      {mediaType === "reactionMessage" && (
        <>
          {reactionLine(message)}
          <MarkdownWrapper>{body}</MarkdownWrapper>
        </>
      )}
    </>
  );
}

/** What somebody has said: the company's side on the right, customers and automations on the left. */
function Speech({ message, isGroup, actions, selecting }: Props) {
  const { id, fromMe, isDeleted, isEdited, isForwarded, mediaType, contact, queueId, queue } = message;
  const withMedia = hasMedia(message);
  // Answers the message on a double click. React passes events up the component tree, even out of
  // a portal whose nodes lie elsewhere in the page, so the first test asks the DOM whether the
  // target is really inside the bubble.
  const reply = ({ target, currentTarget }: MouseEvent) => {
    // Dialogs that a bubble has opened report their clicks here too.
    if (!currentTarget.contains(target as HTMLElement)) return;
    // A second click on something that can be pressed means that thing.
    if (!(target as HTMLElement).closest("button, a, input, audio, video")) actions?.reply(message);
  };
  // A message without fromMe is "received" whatever its author type. Deletion shows by side: a
  // contact's message gets a notice above its media and words, one's own an icon before the words,
  // and the content is rendered in both cases. React would write false into a data attribute as
  // the text "false", so `|| undefined` is what leaves the attribute out.
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: a shortcut; the options button offers the same
    <div
      id={`message-${id}`}
      className={styles.bubble}
      data-side={fromMe ? (message.authorType === "AUTOMACAO" ? "automation" : "sent") : "received"}
      data-media={withMedia || undefined}
      data-bare={mediaType === "sticker" || undefined}
      title={(!fromMe && queueId && queue?.name) || undefined}
      onDoubleClick={reply}
    >
      <div className={styles.content}>
        {fromMe && <span className={styles.author}>{messageAuthor(message)}</span>}
        {selecting && actions && <ForwardSelectCheckbox message={message} />}
        {isForwarded && (
          <span className={styles.forwarded}>
            <ForwardedIcon /> Encaminhada
          </span>
        )}
        {!fromMe && isGroup && contact?.name && <span className={styles.author}>{contact.name}</span>}
        {!fromMe && isDeleted && (
          <span className={styles.deletedNotice}>
            Essa mensagem foi apagada pelo contato&nbsp;
            <DeletedIcon />
          </span>
        )}
        {withMedia && <MessageMedia message={message} readOnly={!actions} />}
        <div
          className={styles.text}
          data-deleted={(fromMe && isDeleted) || undefined}
          data-edited={isEdited || undefined}
        >
          <div className={styles.words} dir="auto">
            {fromMe && isDeleted && (
              <DeletedIcon className={styles.deletedMark} titleAccess="Mensagem apagada" />
            )}
            <Text message={message} />
          </div>
          <MessageTime message={message} />
        </div>
      </div>
      <ActionsButton message={message} actions={actions} />
    </div>
  );
}

export function MessageBubble(props: Props) {
  // Notices are tested first, since an internal message is a notice whatever its media type, even
  // "call_log".
  if (isNotice(props.message)) return <Notice message={props.message} />;
  return props.message.mediaType === "call_log" ? <MissedCall {...props} /> : <Speech {...props} />;
}
