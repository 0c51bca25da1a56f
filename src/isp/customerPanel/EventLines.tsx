/*
 * Lists automation events in the order given, or shows the caller's text when there are none.
 */
import type { AutomationEvent } from "../../automation/monitor/automationMonitor";
import { formatDayMonthTime } from "../../core/format/dates";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import styles from "./CustomerPanel.module.css";

interface Props {
  events: AutomationEvent[];
  emptyText: string;
}

/** What the automation did, one below the other. */
export function EventLines({ events, emptyText }: Props) {
  if (!events.length) return <p className={styles.quiet}>{emptyText}</p>;
  return (
    <ul className={styles.events}>
      {events.map((event) => {
        const { id, title, description, createdAt } = event;
        // The content is a function, so the date is formatted when RowBoundary calls it and not
        // during this map. The frame wraps a replacement text in a list item, since a ul may hold
        // no bare text.
        return (
          <RowBoundary key={id} record={event} frame={(text) => <li>{text}</li>}>
            {() => (
              <li>
                <strong>{title}</strong>
                {description && <span>{description}</span>}
                <time>{formatDayMonthTime(createdAt, "-")}</time>
              </li>
            )}
          </RowBoundary>
        );
      })}
    </ul>
  );
}
