import type { Message } from "../messages/message";
import styles from "./InteractiveOptionsBlock.module.css";
import { parseSentOptions, selectedOptionTitle } from "./interactiveOptions";
import { MarkdownWrapper } from "./MarkdownWrapper";

/** The options that a message offered, the one that a reply chose, or the message's text. */
export function InteractiveOptionsBlock({ message }: { message: Message }) {
  const sent = parseSentOptions(message);
  if (sent) {
    return (
      <>
        <MarkdownWrapper>{sent.body}</MarkdownWrapper>
        <ul className={styles.options} aria-label="Opções enviadas ao cliente">
          {sent.options.map(({ id, title }, place) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a careless flow may offer the same id twice
            <li key={`${place}-${id}`}>
              <span aria-hidden>↩ </span>
              {title}
            </li>
          ))}
        </ul>
      </>
    );
  }
  const chosen = selectedOptionTitle(message);
  if (chosen) {
    return (
      <>
        <span className={styles.label}>Opção escolhida</span>
        {chosen}
      </>
    );
  }
  return <MarkdownWrapper>{message.body}</MarkdownWrapper>;
}
