import Dialog from "@mui/material/Dialog";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useState } from "react";
import styles from "./HistoryDialog.module.css";
import { HistoryView } from "./HistoryView";
import type { TicketHistorySummary } from "./ticketHistory";

export interface HistoryDialogProps {
  /** An id or a `uuid`; the dialog is open while it is set. */
  refId: number | string | null | undefined;
  /** "active" for a look beside an open attendance. */
  mode?: "active" | "finalized";
  /** The attendance open beside the dialog, whose new messages are counted. */
  activeTicketId?: number | null;
  onClose: () => void;
  /** Never called: going from one ticket to the next leaves the page's address as it is. */
  onNavigate?: (ticketId: number) => void;
  onNewAttendance?: (ticket: TicketHistorySummary) => void;
  onPdf?: (ticket: TicketHistorySummary) => void;
  onAudios?: (ticketId: number) => void;
  /** Whether call recordings may be heard; the user's own rights decide when it is absent. */
  canListen?: boolean;
  /** Offers the PDF and the archive of all sounds. */
  canPdf?: boolean;
}

/** Everything that happened in an attendance, or in all of a client's, to read. */
export function HistoryDialog({ refId, ...props }: HistoryDialogProps) {
  const phone = useMediaQuery("(max-width:959.95px)", { noSsr: true });
  // A dialog that closes keeps showing what it held while it fades away.
  const [latest, setLatest] = useState(refId);
  if (refId && refId !== latest) setLatest(refId);
  return (
    <Dialog
      open={!!refId}
      onClose={props.onClose}
      fullScreen={phone}
      maxWidth={false}
      slotProps={{
        paper: {
          className: styles.paper,
          "aria-label": "Histórico do atendimento",
          ...(!phone && { sx: { width: "min(1440px, 92vw)", height: "90vh", maxHeight: "none", m: 0 } }),
        },
      }}
    >
      {latest && <HistoryView key={latest} refId={latest} open={!!refId} {...props} />}
    </Dialog>
  );
}
