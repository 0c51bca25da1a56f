/*
 * Draws the ready messages that fit the typed text as a sideways row of buttons. The bar hands the
 * full list and the text to matchingReplies and gives the result to Replies, which draws one
 * button for each. A press goes back through pick to the handler held in a ref, and from there to
 * the owner with the whole reply.
 */
import BoltIcon from "@mui/icons-material/BoltOutlined";
import SendIcon from "@mui/icons-material/SendOutlined";
import { useEffect, useRef } from "react";
import type { QuickMessage } from "../../administration/quickMessages/quickMessage";
import styles from "./bars.module.css";
import { matchingReplies } from "./matchingReplies";
import { ScrollRow } from "./ScrollRow";

interface RepliesProps {
  replies: QuickMessage[];
  onPick: (reply: QuickMessage) => void;
}

function Replies({ replies, onPick }: RepliesProps) {
  // Without a match nothing is drawn, not even the labelled row.
  if (!replies.length) return null;
  return (
    <ScrollRow label="Respostas rápidas" draggable>
      {replies.map((reply) => (
        <button
          key={reply.id}
          type="button"
          className={styles.reply}
          title={reply.message ?? undefined}
          onClick={() => onPick(reply)}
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

interface Props {
  quickMessages: QuickMessage[];
  inputMessage: string;
  handleQuickMessageClick: (reply: QuickMessage) => void;
}

/** The ready messages; what is typed after a "/" finds some of them. */
export function QuickRepliesBar({ quickMessages, inputMessage, handleQuickMessageClick }: Props) {
  // It is another one after every letter that is typed, for which hundreds of buttons must not be drawn again.
  const latest = useRef(handleQuickMessageClick);
  // The ref is renewed after each commit that brings another handler, so a press runs the latest
  // one, even from a button drawn with an earlier text.
  useEffect(() => {
    latest.current = handleQuickMessageClick;
  }, [handleQuickMessageClick]);
  const pick = (reply: QuickMessage) => latest.current(reply);
  return <Replies replies={matchingReplies(quickMessages, inputMessage)} onPick={pick} />;
}
