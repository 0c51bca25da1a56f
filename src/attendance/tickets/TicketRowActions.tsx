import { createContext, type ReactNode, useEffect, useMemo, useRef, useState } from "react";
import { useNavigate } from "react-router";
import { useOpened } from "../../core/data/useOpened";
import { useSave } from "../../core/data/useSave";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { fromList } from "../../core/routes/useBackToList";
import { useGo } from "../../core/routes/useGo";
import { useSession } from "../../core/session/AuthContext";
import { TransferTicketModal } from "../transfer/lazyTransferTicketModal";
import { moveAway } from "../transfer/ownMoves";
import { isOpenTicket, isTicketList } from "./isOpenTicket";
import type { RowAction } from "./TicketMenu";
import type { Ticket, TicketStatus } from "./ticket";
import { conflictText } from "./ticketConflict";
import { setTicketStatus } from "./ticketService";
import { useOpenRow } from "./useOpenRow";
import { useTicketConflict } from "./useTicketConflict";

const TicketMenu = lazyDialog(() => import("./TicketMenu").then((module) => module.TicketMenu));
const TicketMessagesDialog = lazyDialog(() =>
  import("../participants/TicketMessagesDialog").then((module) => module.TicketMessagesDialog),
);

/** A row that somebody acts on, with the addresses of its conversation and of its list. */
interface ChosenRow {
  ticket: Ticket;
  address: string;
  listAddress: string;
}

interface Place {
  left: number;
  top: number;
}

interface Actions {
  open: (row: ChosenRow) => void;
  /** Offers what can be done, at a place or, without one, from the lower edge of a telephone. */
  offer: (row: ChosenRow, place: Place | null) => void;
}

export const TicketRowActionsContext = createContext<Actions | null>(null);

/**
 * Menus and dialogs of the rows below. They stand here and not in the rows, because a row may leave its list
 * while the agent is still busy with it.
 */
export function TicketRowActions({ children }: { children: ReactNode }) {
  const navigate = useNavigate();
  const go = useGo();
  const { user } = useSession();
  const openRow = useOpenRow();
  const { run } = useSave();
  const tellConflict = useTicketConflict();
  const [offered, setOffered] = useState<{ row: ChosenRow; place: Place | null }>();
  const [dialog, openDialog, endDialog] = useOpened<{ kind: "transfer" | "history"; ticket: Ticket }>();

  const open = ({ ticket, address }: ChosenRow) =>
    openRow(ticket, address, isTicketList(window.location.pathname) ? fromList : undefined);
  const act = async (action: RowAction, row: ChosenRow) => {
    const { ticket, address, listAddress } = row;
    const change = (status: TicketStatus) => {
      const work = () => setTicketStatus(ticket, status, user);
      return run(() => (status === "closed" ? moveAway(ticket.id, work) : work()), {
        record: ticket.id,
        action: status,
        about: ticket.contact?.name,
        onFailure: tellConflict,
        failureText: conflictText,
      });
    };
    setOffered(undefined);
    if (action === "open") open(row);
    if (action === "transfer" || action === "history") openDialog({ kind: action, ticket });
    if (action === "reopen" && (await change("open"))) go(address);
    // Whatever else is open by then stays open.
    const finished = action === "finish" && (await change("closed"));
    if (finished && isOpenTicket(window.location.pathname, ticket)) navigate(listAddress);
  };

  // The rows hold on to these: a new function for each address would draw all of them again.
  const newest = useRef(open);
  useEffect(() => {
    newest.current = open;
  });
  const actions = useMemo<Actions>(
    () => ({
      open: (row) => newest.current(row),
      offer: (row, place) => setOffered({ row, place }),
    }),
    [],
  );

  return (
    <TicketRowActionsContext value={actions}>
      {children}
      {offered && (
        <TicketMenu
          ticket={offered.row.ticket}
          place={offered.place}
          onAct={(action) => void act(action, offered.row)}
          onClose={() => setOffered(undefined)}
        />
      )}
      {dialog?.kind === "transfer" && (
        <TransferTicketModal
          modalOpen
          onClose={endDialog}
          ticketid={dialog.ticket.id}
          customer={dialog.ticket.contact?.name}
        />
      )}
      {dialog?.kind === "history" && (
        <TicketMessagesDialog open handleClose={endDialog} ticketId={dialog.ticket.id} />
      )}
    </TicketRowActionsContext>
  );
}
