/*
 * Shows the client's initials, name and number in a strip, followed by the ticket's summary facts.
 * The facts come from the same historySummaryRows that feeds the side panel, so a change there
 * shows in both places.
 */
import CopyIcon from "@mui/icons-material/ContentCopy";
import IconButton from "@mui/material/IconButton";
import { copyToClipboard } from "../../core/browser/copyToClipboard";
import styles from "./HistorySummary.module.css";
import { historyInitials } from "./historyFormats";
import { historySummaryRows } from "./historySummaryRows";
import type { TicketHistorySummary } from "./ticketHistory";

export function HistorySummaryStrip({ ticket }: { ticket: TicketHistorySummary }) {
  // Either may be missing, and a dash then takes its place. Without a number the copy button goes
  // too, so the clipboard never gets an empty text from here.
  const { contactName, contactNumber } = ticket;
  return (
    <div className={styles.strip}>
      <span className={styles.avatar} aria-hidden>
        {historyInitials(contactName)}
      </span>
      <div className={styles.person}>
        <strong>{contactName || "—"}</strong>
        <span>
          {contactNumber || "—"}
          {contactNumber && (
            <IconButton
              size="small"
              aria-label="Copiar telefone"
              onClick={() => void copyToClipboard(contactNumber)}
            >
              <CopyIcon fontSize="inherit" />
            </IconButton>
          )}
        </span>
      </div>
      <dl className={styles.facts}>
        {historySummaryRows(ticket).map(([label, value]) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd title={value}>{value}</dd>
          </div>
        ))}
      </dl>
    </div>
  );
}
