/*
 * Shows the first pending conversations that are not groups, each as a button that opens its
 * ticket. `HomeWaiting` loads one page of tickets and reads it again in the background when the
 * `pending` count from its parent changes; `WaitingTicket` draws a single row. Opening a ticket
 * and showing the full list are both left to the parent's callbacks.
 */
import ChevronIcon from "@mui/icons-material/ChevronRight";
import { useEffect } from "react";
import { ContactAvatar } from "../../administration/contacts/ContactAvatar";
import { contactDisplayName } from "../../administration/contacts/contactDisplay";
import { useMinuteClock } from "../../attendance/tickets/minuteClock";
import type { Ticket } from "../../attendance/tickets/ticket";
import { shareTickets } from "../../attendance/tickets/ticketService";
import { useLoad } from "../../core/data/useLoad";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { CountBadge } from "../CountBadge";
import { firstInitial, timeAgoLabel } from "./homeRules";
import styles from "./MobileHome.module.css";

/**
 * Applied to the loaded page on the client; whatever lies beyond the fifth ticket is reached
 * through `onAll`.
 */
const most = 5;

interface Props {
  /** Another number of waiting customers reads them again. */
  pending: number | undefined;
  onAll: () => void;
  onOpenTicket: (ticket: Ticket) => void;
}

function WaitingTicket({ ticket, onOpen }: { ticket: Ticket; onOpen: () => void }) {
  // The "time ago" label is worked out from this clock value on each render, and `filter(Boolean)`
  // leaves out the queue name or the time when it is empty, so no lone separator appears.
  const now = useMinuteClock();
  const { contact, queue, unreadMessages } = ticket;
  const name = contactDisplayName(contact);
  return (
    <button type="button" className={styles.item} aria-label={`Abrir conversa com ${name}`} onClick={onOpen}>
      <ContactAvatar contact={contact} name={name} initials={firstInitial(contact?.name)} />
      <span className={styles.words}>
        <strong>{name}</strong>
        <small>{[queue?.name, timeAgoLabel(ticket.updatedAt, now)].filter(Boolean).join(" · ")}</small>
      </span>
      <CountBadge count={Number(unreadMessages) || 0} className={styles.unread} />
      <ChevronIcon className={styles.chevron} />
    </button>
  );
}

/** Who has been waiting since when, for whoever has a free hand. */
export function HomeWaiting({ pending, onAll, onOpenTicket }: Props) {
  // The filter for groups is the text "false", not a boolean.
  const query = { status: "pending", isGroup: "false", pageNumber: 1 };
  const waiting = useLoad("waiting", () => shareTickets(query), { report: false });
  const { data, error, reload } = waiting;
  // An undefined count means it is not known yet and triggers nothing. The first known number
  // already causes a background read, as does each change after it, say from 3 to 4.
  useEffect(() => {
    if (pending !== undefined) reload("background");
  }, [pending, reload]);
  const tickets = data?.tickets.slice(0, most) ?? [];
  // With no rows and no error the whole section vanishes, heading included, which covers both the
  // first load and an empty queue. After an error it stays, so that the notice has a place. The
  // hooks must remain above this return.
  if (tickets.length === 0 && error === undefined) return null;
  return (
    <section aria-label="Aguardando agora">
      <header className={styles.heading}>
        <h2>Aguardando agora</h2>
        <button type="button" className={styles.link} onClick={onAll}>
          Ver todas <ChevronIcon fontSize="small" />
        </button>
      </header>
      <LoadNotice of={waiting} />
      <ul className={styles.list}>
        {tickets.map((ticket) => (
          <li key={ticket.id}>
            <RowBoundary record={ticket}>
              <WaitingTicket ticket={ticket} onOpen={() => onOpenTicket(ticket)} />
            </RowBoundary>
          </li>
        ))}
      </ul>
    </section>
  );
}
