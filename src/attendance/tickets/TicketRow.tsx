/*
 * Draws a conversation as a link with its avatar, last message and chips, and beside it the
 * buttons that ask for its menu. The row carries out nothing itself: presses go through
 * TicketRowActionsContext to the component above, which opens the conversation or shows the menu.
 * Each call takes the ticket along with both addresses, so that the work can go on after the row
 * has left its list.
 */
import MoreIcon from "@mui/icons-material/MoreVert";
import BotIcon from "@mui/icons-material/SmartToyOutlined";
import StarIcon from "@mui/icons-material/Star";
import { type MouseEvent, useContext } from "react";
import { ContactAvatar } from "../../administration/contacts/ContactAvatar";
import { contactDisplayName } from "../../administration/contacts/contactDisplay";
import { MarkdownWrapper } from "../../conversation/text/MarkdownWrapper";
import { numericId } from "../../core/data/records";
import { useRarePreferences } from "../notifications/rarePreferences";
import { useMinuteClock } from "./minuteClock";
import { TicketChips } from "./TicketChips";
import styles from "./TicketRow.module.css";
import { TicketRowActionsContext } from "./TicketRowActions";
import { isGroupTicket, type Ticket } from "./ticket";
import { lastChange, lastMessageText } from "./ticketIndicators";

interface Props {
  ticket: Ticket;
  selected: boolean;
  /** Tab leads here; the list's other rows are reached from it by arrow keys. */
  stop: boolean;
  address: string;
  /** The address of the list without a conversation. */
  listAddress: string;
}

export function TicketRow({ ticket, selected, stop, address, listAddress }: Props) {
  // Null when there is no provider above, and then the calls below do nothing. TicketListItem puts
  // one around the row in that case.
  const actions = useContext(TicketRowActionsContext);
  const { favorites } = useRarePreferences();
  // The same moment serves the time of the last change and the chips, so that the two agree within
  // a row.
  const now = useMinuteClock();
  const { contact, unreadMessages } = ticket;
  const name = contactDisplayName(contact);
  // A missing or unreadable count becomes NaN and then 0, which hides the badge. A count of 100
  // shows as "99+", with the full number in the title.
  const unread = Number(unreadMessages) || 0;
  const row = { ticket, address, listAddress };

  const open = (event: MouseEvent) => {
    // With a key held down, the browser opens the address in another tab or window.
    if (event.ctrlKey || event.metaKey || event.shiftKey || event.altKey) return;
    // Without this the browser would follow the href and load the whole page anew. The href has to
    // stay for the presses with a key held down, which returned above.
    event.preventDefault();
    actions?.open(row);
  };
  // The menu opens at the lower left corner of the button: one with its left edge at 300 and its
  // bottom at 140 gives left 300, top 140. It is currentTarget that is measured, because the
  // target may be the icon inside.
  const offer = ({ currentTarget }: MouseEvent) => {
    const { left, bottom } = currentTarget.getBoundingClientRect();
    actions?.offer(row, { left, top: bottom });
  };

  // The buttons stand beside the link and not in it, so that pressing them doesn't open the
  // conversation. The one for groups passes null as the place, which makes TicketMenu draw its
  // drawer instead of a menu.
  return (
    <li
      className={styles.row}
      data-row={ticket.id}
      data-selected={selected || undefined}
      data-pending={ticket.status === "pending" || undefined}
      data-group={isGroupTicket(ticket) || undefined}
    >
      <a
        className={styles.open}
        href={address}
        tabIndex={stop ? 0 : -1}
        aria-current={selected || undefined}
        onClick={open}
      >
        <span className={styles.face}>
          <ContactAvatar contact={contact} name={name} />
          {unread > 0 && (
            <span className={styles.unread} title={`${unread} não lidas`}>
              {unread > 99 ? "99+" : unread}
            </span>
          )}
        </span>
        <span className={styles.text}>
          <span className={styles.head}>
            <strong title={name}>{name}</strong>
            {favorites.has(numericId(ticket.contactId) ?? 0) && (
              <StarIcon className={styles.star} titleAccess="Favorita" />
            )}
            {ticket.chatbot && <BotIcon className={styles.bot} titleAccess="Chatbot" />}
            <time dateTime={ticket.updatedAt}>{lastChange(ticket.updatedAt, now)}</time>
          </span>
          <span className={styles.message}>
            <MarkdownWrapper links={false}>{lastMessageText(ticket)}</MarkdownWrapper>
          </span>
          <TicketChips ticket={ticket} now={now} />
        </span>
      </a>
      <button
        type="button"
        className={styles.menu}
        title="Ações"
        tabIndex={-1}
        aria-label="ações do atendimento"
        aria-haspopup="menu"
        onClick={offer}
      >
        <MoreIcon fontSize="small" />
      </button>
      {isGroupTicket(ticket) && (
        <button
          type="button"
          className={styles.sheet}
          tabIndex={-1}
          aria-label="ações do grupo"
          aria-haspopup="dialog"
          onClick={() => actions?.offer(row, null)}
        >
          <MoreIcon fontSize="small" />
        </button>
      )}
    </li>
  );
}
