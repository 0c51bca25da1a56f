/*
 * Lists who did what and when, in the order received, with a dash for an entry without a user
 * name.
 */
import styles from "./HistoryLists.module.css";
import { formatHistoryDateTime } from "./historyFormats";
import type { TicketHistory } from "./ticketHistory";

export function HistoryAudit({ audit }: { audit: NonNullable<TicketHistory["audit"]> }) {
  // Covers an empty record only; the type excludes null and undefined, so the caller has to deal
  // with an absent one.
  if (!audit.length) return <p className={styles.none}>Sem registros.</p>;
  return (
    <ul className={styles.list}>
      {audit.map(({ userName, action, createdAt }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an entry has no identity but its place, which it keeps
        <li key={place}>
          <div className={styles.about}>
            <span>
              <strong>{userName || "—"}</strong> · {action}
            </span>
            <small>{formatHistoryDateTime(createdAt)}</small>
          </div>
        </li>
      ))}
    </ul>
  );
}
