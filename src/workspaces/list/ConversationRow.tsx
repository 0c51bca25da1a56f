/*
 * Draws a conversation as a real link with an options menu beside it, and supplies the name, time
 * and last message that a layout puts inside as children. The link describes itself to screen
 * readers by element ids which RowTime and RowLastMessage set on their own output. Both sides take
 * these ids from rowParts, so they agree as long as they are given the same ticket.
 */
import type { MouseEvent, ReactNode } from "react";
import { useLocation } from "react-router";
import { ContactAvatar } from "../../administration/contacts/ContactAvatar";
import { contactDisplayName } from "../../administration/contacts/contactDisplay";
import { isOpenTicket } from "../../attendance/tickets/isOpenTicket";
import type { RowProps } from "../../attendance/tickets/TicketRows";
import type { Ticket } from "../../attendance/tickets/ticket";
import { useOpenRow } from "../../attendance/tickets/useOpenRow";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { paths } from "../../core/routes/paths";
import { CountBadge } from "../CountBadge";
import { contactInitials, rareListTime } from "../rareLabels";
import type { AttendanceEntry } from "../useWorkspaceSection";
import styles from "./conversationRow.module.css";
import { PreviewLine } from "./lastMessagePreview";
import { RowMenu } from "./RowMenu";

interface Props extends RowProps {
  look: "whatsapp" | "velora";
  children: ReactNode;
}

/** What a row tells beside the name. Ears hear it after the name. */
const rowParts = ({ id }: Ticket) => ({
  message: `conversation-${id}-message`,
  time: `conversation-${id}-time`,
  unread: `conversation-${id}-unread`,
});

/**
 * `stop` marks the row that the Tab key reaches; a row without it has tabIndex -1 and takes focus
 * only from code or a click.
 */
function Row({ ticket, stop, workflowRoute = "", look, children }: Props) {
  const { pathname } = useLocation();
  const openRow = useOpenRow();
  // Serves twice: as the link's href, for a new tab or window, and as the target of openRow for a
  // plain click.
  const address = paths.attendanceView(workflowRoute, ticket.uuid);
  const selected = isOpenTicket(pathname, ticket);
  // Shared by the link and the menu's entry for opening, so both pass on the same path as the
  // place the agent came from.
  const open = () => openRow(ticket, address, { openedFrom: pathname } satisfies AttendanceEntry);
  const name = contactDisplayName(ticket.contact);
  const { message, time, unread } = rowParts(ticket);
  const press = (event: MouseEvent) => {
    // With a key held down, the browser opens the address in another tab or window.
    if (event.ctrlKey || event.metaKey || event.shiftKey || event.altKey) return;
    // Without this the browser would also follow the href and load the whole page anew.
    event.preventDefault();
    open();
  };
  // The marks become undefined rather than false, because React writes false into a data attribute
  // as the text "false", and a style that asks only whether the attribute is there would still
  // match. The unread id joins the description only with a count above 0.
  return (
    <li
      className={styles.row}
      data-row={ticket.id}
      data-look={look}
      data-selected={selected || undefined}
      data-unread={Number(ticket.unreadMessages) > 0 || undefined}
    >
      <a
        className={styles.open}
        href={address}
        tabIndex={stop ? 0 : -1}
        aria-label={`Conversa com ${name}`}
        aria-describedby={[message, time, Number(ticket.unreadMessages) > 0 && unread]
          .filter(Boolean)
          .join(" ")}
        aria-current={selected || undefined}
        onClick={press}
      >
        <ContactAvatar contact={ticket.contact} name={name} initials={contactInitials(name)} />
        <span className={styles.text}>{children}</span>
      </a>
      <RowMenu ticket={ticket} onOpen={open} />
    </li>
  );
}

/** What the rows of both layouts have in common: a conversation to open, and what can be done with it. */
export function ConversationRow(props: Props) {
  // The boundary stands outside Row, so that it can catch what Row throws while rendering. Its
  // frame is a list item too, with the same data-row, which keeps the list's markup valid.
  return (
    <RowBoundary
      record={props.ticket}
      frame={(text) => (
        <li className={styles.row} data-row={props.ticket.id} tabIndex={-1}>
          {text}
        </li>
      )}
    >
      <Row {...props} />
    </RowBoundary>
  );
}

export const RowName = ({ ticket }: Pick<RowProps, "ticket">) => {
  const name = contactDisplayName(ticket.contact);
  return (
    <strong className={styles.name} title={name}>
      {name}
    </strong>
  );
};

export const RowTime = ({ ticket }: Pick<RowProps, "ticket">) => (
  <time id={rowParts(ticket).time} className={styles.time} dateTime={ticket.updatedAt}>
    {rareListTime(ticket.updatedAt)}
  </time>
);

interface LastMessageProps extends Pick<RowProps, "ticket"> {
  /** Marks between the message and the number of unread ones. */
  children?: ReactNode;
}

export function RowLastMessage({ ticket, children }: LastMessageProps) {
  const { message, unread } = rowParts(ticket);
  // A missing or unreadable count becomes 0, so the label never says "NaN não lidas".
  const count = Number(ticket.unreadMessages) || 0;
  return (
    <span className={`${styles.line} ${styles.message}`}>
      <PreviewLine ticket={ticket} id={message} />
      {children}
      <CountBadge id={unread} count={count} label={`${count} não lidas`} className={styles.badge} />
    </span>
  );
}
