import type { QuickMessage } from "../../administration/quickMessages/quickMessage";
import styles from "./RareComposer.module.css";

interface Props {
  id: string;
  replies: QuickMessage[];
  highlighted: number;
  onApply: (reply: QuickMessage) => void;
}

export const optionId = (listId: string, place: number) => `${listId}-${place}`;

/** The ready texts that fit what was typed after a "/". The focus stays in the field. */
export function QuickReplyList({ id, replies, highlighted, onApply }: Props) {
  return (
    <div id={id} role="listbox" aria-label="Respostas rápidas" className={styles.replies}>
      {replies.map((reply, place) => (
        // biome-ignore lint/a11y/useFocusableInteractive: the field keeps the focus and names the option
        <div
          key={reply.id}
          id={optionId(id, place)}
          role="option"
          aria-selected={place === highlighted}
          ref={(element) => {
            if (place === highlighted) element?.scrollIntoView({ block: "nearest" });
          }}
          onMouseDown={(event) => {
            event.preventDefault();
            onApply(reply);
          }}
        >
          <strong>/{reply.shortcode}</strong>
          <span>{reply.message}</span>
        </div>
      ))}
    </div>
  );
}
