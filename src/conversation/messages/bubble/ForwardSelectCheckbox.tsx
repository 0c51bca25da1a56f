/*
 * A checkbox whose state is derived from the shared selection of messages to forward, so it holds
 * none of its own.
 */
import { useForwardMessage } from "../../forward/ForwardMessageContext";
import type { Message } from "../message";
import styles from "./MessageBubble.module.css";

/** Takes a message into the selection that is to be forwarded, or out of it. */
export function ForwardSelectCheckbox({ message }: { message: Message }) {
  const { selectedMessages, setSelectedMessages } = useForwardMessage();
  // Matched by id, so another object for the same message still counts as selected.
  const selected = selectedMessages.some(({ id }) => id === message.id);
  const choose = () => {
    // Taking the message out first serves both ways: it can't stand in the selection twice, and a
    // newly chosen one goes to the end.
    const others = selectedMessages.filter(({ id }) => id !== message.id);
    setSelectedMessages(selected ? others : [...others, message]);
  };
  return (
    <input
      type="checkbox"
      className={styles.checkbox}
      aria-label="Selecionar mensagem"
      checked={selected}
      onChange={choose}
      onClick={(event) => event.stopPropagation()}
      onDoubleClick={(event) => event.stopPropagation()}
    />
  );
}
