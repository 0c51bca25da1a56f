import { memo, useContext } from "react";
import { useLocation } from "react-router";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { isOpenTicket } from "./isOpenTicket";
import { TicketRow } from "./TicketRow";
import { TicketRowActions, TicketRowActionsContext } from "./TicketRowActions";
import styles from "./TicketRows.module.css";
import type { Ticket } from "./ticket";
import { ticketAddress } from "./ticketAddress";

interface Props {
  ticket: Ticket;
  /** Tab leads to this row of the list. */
  stop: boolean;
  /** The view in which the conversation opens. */
  workflowRoute?: string;
}

/** One conversation of a list, with what can be done to it. Drawn again only when it has changed itself. */
export const TicketListItem = memo(function TicketListItem({ ticket, stop, workflowRoute }: Props) {
  const { pathname } = useLocation();
  const withinList = useContext(TicketRowActionsContext) !== null;
  const row = (
    <RowBoundary
      record={ticket}
      frame={(text) => (
        <li className={styles.place} data-row={ticket.id} tabIndex={-1}>
          {text}
        </li>
      )}
    >
      <TicketRow
        ticket={ticket}
        stop={stop}
        selected={isOpenTicket(pathname, ticket)}
        address={ticketAddress(pathname, workflowRoute, ticket.uuid)}
        listAddress={ticketAddress(pathname, workflowRoute)}
      />
    </RowBoundary>
  );
  return withinList ? row : <TicketRowActions>{row}</TicketRowActions>;
});
