/*
 * Lists calls as cards, each inside a `RowBoundary` of its own that gets the call as its record.
 */
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { HistoryCallCard } from "./HistoryCallCard";
import styles from "./HistoryLists.module.css";
import type { HistoryCall } from "./ticketHistory";

interface Props {
  calls: HistoryCall[];
  canListen: boolean;
}

/**
 * A `HistoryCall` holds its time among its details, whereas the card takes the time separately,
 * hence `call` and `call.at` side by side.
 */
export function HistoryCalls({ calls, canListen }: Props) {
  if (!calls.length) return <p className={styles.none}>Nenhuma ligação vinculada a este atendimento.</p>;
  return (
    <ul className={styles.calls}>
      {calls.map((call) => (
        <li key={call.id}>
          <RowBoundary record={call}>
            <HistoryCallCard call={call} at={call.at} canListen={canListen} />
          </RowBoundary>
        </li>
      ))}
    </ul>
  );
}
