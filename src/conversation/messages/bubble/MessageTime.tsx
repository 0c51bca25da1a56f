/*
 * Shows the hour of a message, or of its last update once edited, with the delivery mark on the
 * company's own messages.
 */
import type { Message } from "../message";
import { hourOf } from "../messageTime";
import { DeliveryMark } from "./DeliveryMark";
import styles from "./MessageBubble.module.css";

export function MessageTime({ message }: { message: Message }) {
  const { createdAt, updatedAt, isEdited, fromMe, ack } = message;
  // An edited message without updatedAt falls back to its creation time.
  return (
    <span className={styles.time}>
      {isEdited ? `Editada ${hourOf(updatedAt ?? createdAt)}` : hourOf(createdAt)}
      {fromMe && <DeliveryMark ack={ack} />}
    </span>
  );
}
