import { memo, useContext } from "react";
import { useLocation, useParams } from "react-router";
import { sameId } from "../../core/data/records";
import { TicketRow } from "./TicketRow";
import { TicketRowActions, TicketRowActionsContext } from "./TicketRowActions";
import type { Ticket } from "./ticket";
import { ticketAddress } from "./ticketAddress";

interface Props {
  ticket: Ticket;
  /** The view in which the conversation opens. */
  workflowRoute?: string;
}

/** One conversation of a list, with what can be done to it. Drawn again only when it has changed itself. */
export const TicketListItem = memo(function TicketListItem({ ticket, workflowRoute }: Props) {
  const { pathname } = useLocation();
  const { ticketId } = useParams();
  const withinList = useContext(TicketRowActionsContext) !== null;
  const selected = ticketId !== undefined && (ticketId === ticket.uuid || sameId(ticketId, ticket.id));
  const row = (
    <TicketRow
      ticket={ticket}
      selected={selected}
      address={ticketAddress(pathname, workflowRoute, ticket.uuid)}
      listAddress={ticketAddress(pathname, workflowRoute)}
    />
  );
  return withinList ? row : <TicketRowActions>{row}</TicketRowActions>;
});
