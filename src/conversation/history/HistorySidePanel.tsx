/*
 * Builds the column beside a past attendance: its facts, the attendances before and after it, a
 * short list of its recordings and files, and the client's score. Everything comes from the one
 * `history` object, and the panel holds no state. Presses go back to the parent through `onTicket`
 * and `onTab`, except that a following attendance which is not closed is opened by leaving the
 * page.
 */
import StarIcon from "@mui/icons-material/Star";
import Button from "@mui/material/Button";
import type { ReactNode } from "react";
import { loadPage } from "../../core/browser/reloadGuard";
import { FactList } from "../../core/kit/show/FactList";
import { paths } from "../../core/routes/paths";
import styles from "./HistorySummary.module.css";
import type { HistoryTab } from "./HistoryView";
import { formatCallDuration, formatHistoryDateTime } from "./historyFormats";
import { historySummaryRows, historyTicketName } from "./historySummaryRows";
import type { TicketHistory } from "./ticketHistory";

interface Props {
  history: TicketHistory;
  onTicket: (id: number) => void;
  onTab: (tab: HistoryTab) => void;
}

/**
 * `action` is drawn inside the heading, next to the title; a false or missing one leaves no trace.
 */
interface CardProps {
  title: string;
  action?: ReactNode;
  children: ReactNode;
}

function Card({ title, action, children }: CardProps) {
  return (
    <section className={styles.card}>
      <h3>
        {title}
        {action}
      </h3>
      {children}
    </section>
  );
}

/**
 * The row only shows the ticket and reports the press. What opening means is settled by the
 * caller, since a closed ticket and a running one open differently.
 */
interface NeighbourProps {
  label: string;
  ticket: { id: number; createdAt: string };
  action: string;
  onOpen: () => void;
}

function Neighbour({ label, ticket, action, onOpen }: NeighbourProps) {
  return (
    <div className={styles.neighbour}>
      <div>
        <small>{label}</small>
        <span>
          #{ticket.id} · {formatHistoryDateTime(ticket.createdAt)}
        </span>
      </div>
      <Button size="small" onClick={onOpen}>
        {action}
      </Button>
    </div>
  );
}

/**
 * Cards without content are left out, but the one for files and recordings stays and says that
 * there are none. The score is tested against null and undefined rather than for truth, so a score
 * of 0 would still show as "0/5".
 */
export function HistorySidePanel({ history, onTicket, onTab }: Props) {
  // Calls and files may be absent from the history; empty lists let the counts and slices below
  // work without further checks.
  const { ticket, links, calls = [], files = [] } = history;
  const previous = links?.previous;
  // There is at most one previous attendance, but there may be several next ones, so these are a
  // list, empty when the links are missing.
  const next = links?.next ?? [];
  const attached = calls.length + files.length > 0;
  return (
    <aside className={styles.side} aria-label="Resumo do atendimento">
      <Card title="Resumo do atendimento">
        <FactList
          className={styles.rows}
          facts={[
            ["Protocolo", historyTicketName(ticket)],
            ["Cliente", ticket.contactName || "—"],
            ["Telefone", ticket.contactNumber || "—"],
            ...historySummaryRows(ticket),
          ]}
        />
      </Card>
      {(previous || next.length > 0) && (
        <Card title="Atendimentos relacionados">
          {previous && (
            <Neighbour
              label="← Atendimento anterior"
              ticket={previous}
              action="Ver histórico"
              onOpen={() => onTicket(previous.id)}
            />
          )}
          {next.map((one) => {
            // A closed attendance has a history that this same view can show. One with any other
            // status is opened on its own page, and the button's text follows the same test.
            const closed = one.status === "closed";
            return (
              <Neighbour
                key={one.id}
                label="Próximo atendimento →"
                ticket={one}
                action={closed ? "Ver histórico" : "Abrir atendimento"}
                onOpen={() => {
                  // The history is looked up by `id`, while the address of the running attendance
                  // is built from `uuid`; the two can't be exchanged. The page change is handed to
                  // loadPage as a callback, so that it decides when the change runs.
                  if (closed) onTicket(one.id);
                  else loadPage(() => location.assign(paths.attendanceView("em-atendimento", one.uuid)));
                }}
              />
            );
          })}
        </Card>
      )}
      <Card
        title="Arquivos e gravações"
        action={
          attached && (
            <Button size="small" onClick={() => onTab(files.length ? "files" : "calls")}>
              Ver todos
            </Button>
          )
        }
      >
        {calls.slice(0, 2).map(({ id, direction, at, durationSec }) => (
          <div key={`call-${id}`} className={styles.attached}>
            <span>☎ {direction === "inbound" ? "Ligação recebida" : "Ligação com cliente"}</span>
            <small>
              {formatHistoryDateTime(at)} · {formatCallDuration(durationSec)}
            </small>
          </div>
        ))}
        {files.slice(0, 3).map(({ id, name, at }) => (
          <div key={`file-${id}`} className={styles.attached}>
            <span title={name ?? undefined}>📎 {name}</span>
            <small>{formatHistoryDateTime(at)}</small>
          </div>
        ))}
        {!attached && <p className={styles.none}>Nenhum arquivo ou gravação.</p>}
      </Card>
      {ticket.score !== null && ticket.score !== undefined && (
        <Card title="Avaliação do cliente">
          <p className={styles.score}>
            <StarIcon fontSize="small" />
            {ticket.score}/5
          </p>
        </Card>
      )}
    </aside>
  );
}
