/*
 * Heads the history with title and status, a choice among the client's tickets, and buttons for
 * the PDF, the recordings and a new attendance. Title and buttons follow `history`, which is what
 * has been loaded, while the choice follows `view`, which is what is asked for; the two can differ
 * during loading. The whole client is chosen through `view.showClient`, a single ticket through
 * `onTicket`.
 */
import AddIcon from "@mui/icons-material/AddCommentOutlined";
import PdfIcon from "@mui/icons-material/PictureAsPdfOutlined";
import RecordingIcon from "@mui/icons-material/VoicemailOutlined";
import Button from "@mui/material/Button";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import type { HistoryDialogProps } from "./HistoryDialog";
import styles from "./HistoryDialog.module.css";
import { formatHistoryDate } from "./historyFormats";
import { historyTicketName } from "./historySummaryRows";
import type { TicketHistory } from "./ticketHistory";
import type { TicketHistoryView } from "./useTicketHistory";

interface Props extends Pick<HistoryDialogProps, "mode" | "canPdf" | "onPdf" | "onNewAttendance"> {
  view: TicketHistoryView;
  history: TicketHistory;
  onTicket: (id: number) => void;
  onRecordings: () => void;
}

/**
 * Serves as title and as option, so that both read the same.
 */
const wholeClient = "Todo histórico do cliente";

/**
 * The number on the recordings button counts calls with a recording id, not all calls: of three
 * calls, one without an id, it shows 2.
 */
export function HistoryHeader({ view, history, mode, canPdf, onTicket, onRecordings, ...props }: Props) {
  const { ticket, tickets = [], calls = [] } = history;
  const ofClient = history.scope === "client";
  // The PDF is offered for one closed ticket, so this is combined with `canPdf` and with the
  // history not being the whole client's.
  const closed = ticket.status === "closed";
  // One ticket that isn't closed is enough to withhold the button for a new attendance, even when
  // the ticket on display is closed. An empty list counts as nothing running.
  const runs = tickets.some(({ status }) => status !== "closed");
  // Either the word "client" or a ticket id, matching the values of the options. An id that isn't
  // among `tickets` is turned into "" further down, because the select has no option for it.
  const chosen = view.filters.scope === "client" ? "client" : view.ticketId;
  const { onPdf, onNewAttendance } = props;
  return (
    <header className={styles.header}>
      <div className={styles.heading}>
        <h2>
          {ofClient ? wholeClient : `Histórico do atendimento ${historyTicketName(ticket)}`}
          {!ofClient && (
            <StatusBadge tone={closed ? "success" : "primary"}>
              {closed ? "Finalizado" : "● Em atendimento"}
            </StatusBadge>
          )}
        </h2>
        <p>
          {mode === "active"
            ? "Consulta rápida sem sair do atendimento — somente leitura."
            : "Conversa completa, somente leitura, com filtros por data e tipo de evento."}
        </p>
      </div>
      <div className={styles.tools}>
        {tickets.length > 0 && (
          <TextField
            select
            size="small"
            label="Atendimento"
            className={styles.choice}
            value={chosen === "client" || tickets.some(({ id }) => id === chosen) ? chosen : ""}
            onChange={({ target: { value } }) =>
              value === "client" ? view.showClient() : onTicket(Number(value))
            }
          >
            {tickets.map(({ id, protocol, status, createdAt, queueName }) => (
              <MenuItem key={id} value={id}>
                {historyTicketName({ id, protocol })} —{" "}
                {status === "closed" ? formatHistoryDate(createdAt) : "Atual"}
                {queueName && ` · ${queueName}`}
              </MenuItem>
            ))}
            {tickets.length > 1 && <MenuItem value="client">{wholeClient}</MenuItem>}
          </TextField>
        )}
        {canPdf && closed && !ofClient && (
          <Button variant="outlined" startIcon={<PdfIcon />} onClick={() => onPdf?.(ticket)}>
            Baixar PDF
          </Button>
        )}
        <Button variant="outlined" startIcon={<RecordingIcon />} onClick={onRecordings}>
          Gravações ({calls.filter(({ recordingId }) => recordingId).length})
        </Button>
        {onNewAttendance && !runs && (
          <Button variant="contained" startIcon={<AddIcon />} onClick={() => onNewAttendance(ticket)}>
            Iniciar novo atendimento
          </Button>
        )}
      </div>
    </header>
  );
}
