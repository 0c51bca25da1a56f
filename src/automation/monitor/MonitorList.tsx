/*
 * Renders the monitored conversations as a list of buttons, each with status, company, last
 * message and time of change. The selection belongs to the parent: a click hands the row up, and
 * the selected row comes back as a prop. Moving by arrow keys is left to useRowKeys, which decides
 * the one row that Tab reaches.
 */
import { plainText } from "../../conversation/text/interactiveOptions";
import { formatDayMonthTime } from "../../core/format/dates";
import { useRowKeys } from "../../core/kit/page/useRowKeys";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import styles from "./AutomationMonitor.module.css";
import type { AutomationMonitorRow } from "./automationMonitor";
import { automationStatusLabels, toneOf } from "./automationStatus";

interface Props {
  rows: AutomationMonitorRow[];
  /**
   * Should be one of the objects in rows, as the pressed state is compared by identity. A
   * conversation that has left the list marks no row.
   */
  selected: AutomationMonitorRow | undefined;
  onSelect: (row: AutomationMonitorRow) => void;
}

function RowText({ row }: { row: AutomationMonitorRow }) {
  // The reason for a handover is shown until a person has taken over; after that it no longer
  // calls for anything.
  const { automationStatus: status, transferReason, isHumanAssumed } = row;
  return (
    <>
      <span className={styles.rowHead}>
        <strong>{row.contactName || `Ticket #${row.ticketId}`}</strong>
        {status && (
          <StatusBadge tone={toneOf(status)}>{automationStatusLabels[status] ?? status}</StatusBadge>
        )}
      </span>
      {!isHumanAssumed && transferReason && <span className={styles.reason}>{transferReason}</span>}
      <span>
        {row.companyName} · {row.whatsappName || "WhatsApp"}
      </span>
      <span className={styles.cut}>
        {plainText(row.lastMessage) || row.lastAction || "Aguardando evento"}
      </span>
      <small>
        Atualizado {formatDayMonthTime(row.updatedAt, "-")} · {row.eventsCount ?? 0} eventos
      </small>
    </>
  );
}

/** Up and down lead through it; it is one stop of Tab. */
export function MonitorList({ rows, selected, onSelect }: Props) {
  // The ids must equal the data-row values on the buttons below.
  const places = rows.map(({ ticketId }) => ({ id: ticketId }));
  // Undefined when the selected conversation is not in the list, so the hook then gets no entry
  // row.
  const entry = places.find(({ id }) => id === selected?.ticketId);
  const { stop, listProps } = useRowKeys({ rows: places, entry });
  return (
    <ul className={styles.rows} {...listProps}>
      {rows.map((row) => (
        <li key={`${row.companyId} ${row.ticketId}`}>
          <RowBoundary record={row}>
            <button
              type="button"
              className={styles.row}
              data-row={row.ticketId}
              tabIndex={row.ticketId === stop ? 0 : -1}
              aria-pressed={row === selected}
              onClick={() => onSelect(row)}
            >
              <RowText row={row} />
            </button>
          </RowBoundary>
        </li>
      ))}
    </ul>
  );
}
