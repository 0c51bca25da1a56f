/*
 * Chooses how one item of the timeline is drawn. Messages go on to `HistoryMessageEntry`, calls
 * become a card and a closing gets a block of its own; whatever kind is left ends as a line with
 * time, title and text.
 */
import { HistoryCallCard } from "./HistoryCallCard";
import { HistoryMessageEntry } from "./HistoryMessageEntry";
import styles from "./HistoryTimeline.module.css";
import { formatHistoryTime } from "./historyFormats";
import type { TicketHistoryItem } from "./ticketHistory";
import { isHistoryMessage } from "./timelineRows";

export interface HistoryEntryProps {
  item: TicketHistoryItem;
  contactName: string | null | undefined;
  ticketId: number;
  canListen: boolean;
  /** The entry goes on with the one above it and needs no heading. */
  continues: boolean;
  /** How a search marks the entry. */
  mark: "active" | "found" | undefined;
}

export function HistoryEntry(props: HistoryEntryProps) {
  const { item, canListen, mark } = props;
  // The check narrows the type; `item` is given again after the spread because `props.item` keeps
  // the wider one.
  if (isHistoryMessage(item)) return <HistoryMessageEntry {...props} item={item} />;
  const { id, kind, at, text, event, closure, call } = item;
  if (kind === "call") {
    return (
      <div className={styles.call} data-entry={id} data-mark={mark}>
        <HistoryCallCard call={call} at={at} canListen={canListen} />
      </div>
    );
  }
  if (kind === "closed") {
    // A closing without details keeps its heading. The score is compared with null and undefined
    // so that a 0 still appears, as "0/5".
    const { by, reason, score } = closure ?? {};
    return (
      <div className={styles.closing}>
        <strong>{formatHistoryTime(at)} · Atendimento encerrado</strong>
        {by && <span>Por: {by}</span>}
        {reason && <span>Motivo: {reason}</span>}
        {score !== null && score !== undefined && <span>Avaliação: {score}/5</span>}
      </div>
    );
  }
  // Text that merely repeats the title is left out.
  return (
    <div className={styles.event} data-entry={id} data-mark={mark}>
      <span>
        <strong>{formatHistoryTime(at)}</strong> · {event?.title}
        {text && text !== event?.title && ` — ${text}`}
      </span>
    </div>
  );
}
