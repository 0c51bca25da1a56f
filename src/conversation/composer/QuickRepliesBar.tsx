import BoltIcon from "@mui/icons-material/BoltOutlined";
import SendIcon from "@mui/icons-material/SendOutlined";
import type { QuickMessage } from "../../administration/quickMessages/quickMessage";
import styles from "./bars.module.css";
import { matchingReplies } from "./matchingReplies";
import { ScrollRow } from "./ScrollRow";

interface Props {
  quickMessages: QuickMessage[];
  inputMessage: string;
  handleQuickMessageClick: (reply: QuickMessage) => void;
}

/** The ready messages; what is typed after a "/" finds some of them. */
export function QuickRepliesBar({ quickMessages, inputMessage, handleQuickMessageClick }: Props) {
  const replies = matchingReplies(quickMessages, inputMessage);
  if (!replies.length) return null;
  return (
    <ScrollRow label="Respostas rápidas" draggable>
      {replies.map((reply) => (
        <button
          key={reply.id}
          type="button"
          className={styles.reply}
          title={reply.message ?? undefined}
          onClick={() => handleQuickMessageClick(reply)}
        >
          <BoltIcon />
          <span className={styles.name}>{reply.shortcode}</span>
          {reply.category && <span className={styles.category}>{reply.category}</span>}
          <SendIcon />
        </button>
      ))}
    </ScrollRow>
  );
}
