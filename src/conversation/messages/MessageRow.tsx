/*
 * Draws one row of a conversation: the day and the border between two attendances where the row
 * carries them, then the message's bubble. What the row doesn't use itself goes on to
 * MessageBubble; begins is taken out so that it doesn't.
 */
import { memo, useId } from "react";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { type MessageActions, MessageBubble } from "./bubble/MessageBubble";
import type { ConversationRow } from "./conversationRows";
import styles from "./MessagesList.module.css";

export interface MessageRowProps extends ConversationRow {
  newest: boolean;
  isGroup: boolean;
  actions?: MessageActions;
  selecting: boolean;
}

/** Thousands of rows stand on the page; only those that change are drawn again. */
export const MessageRow = memo(function MessageRow({
  day,
  closedAt,
  openedAt,
  turns,
  begins: _begins,
  newest,
  ...bubble
}: MessageRowProps) {
  // The row is labelled by itself, because an article doesn't get its name from its content
  // otherwise. This way its own text is read when it takes the focus.
  const id = useId();
  return (
    <div
      id={id}
      role="article"
      aria-labelledby={id}
      tabIndex={-1}
      className={styles.row}
      data-row
      data-turns={turns || undefined}
      data-newest={newest || undefined}
    >
      {day && <time className={styles.day}>{day}</time>}
      {openedAt && (
        <div className={styles.boundary}>
          <span>Conversa encerrada: {closedAt}</span>
          <span>Conversa iniciada: {openedAt}</span>
        </div>
      )}
      <RowBoundary record={bubble.message}>
        <MessageBubble {...bubble} />
      </RowBoundary>
    </div>
  );
});
