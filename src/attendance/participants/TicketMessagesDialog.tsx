/*
 * Shows one ticket's conversation in a dialog and keeps it current while it is open. The ticket is
 * read and checked for access first; after that, realtime events are laid over the loaded record
 * through `setData`. A deleted ticket or a lost access ends in `leave`, whichever way it was
 * noticed. The conversation is mounted only while the dialog is open and is keyed by the ticket,
 * so no state passes from one ticket to the next.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import { useNavigate } from "react-router";
import { MessagesList } from "../../conversation/messages/MessagesList";
import { MessagesWaiting } from "../../conversation/messages/MessagesWaiting";
import { ReplyMessageProvider } from "../../conversation/messages/ReplyMessageContext";
import { sameId } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { toastError } from "../../core/http/toastError";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { useRealtime, useReconnect } from "../../core/realtime/useRealtime";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { canAccessTicket } from "../access/ticketAccess";
import { type OpenTicket, withContact, withTicket } from "../ticketScreen/openTicket";
import { TicketHeader } from "../ticketScreen/TicketHeader";
import { TicketInfo } from "../ticketScreen/TicketInfo";
import { isOpenTicket, openTicketKey } from "../tickets/isOpenTicket";
import { isGroupTicket, type Ticket } from "../tickets/ticket";
import { readTicket } from "../tickets/ticketService";
import styles from "./TicketMessagesDialog.module.css";

interface Props {
  open: boolean;
  handleClose: () => void;
  ticketId: number;
}

function LiveConversation({ handleClose, ticketId }: Omit<Props, "open">) {
  const { user } = useSession();
  const navigate = useNavigate();
  const leave = (ticket: Ticket, reason?: string) => {
    if (reason) toastError(reason);
    handleClose();
    // Read at the moment of leaving, since this can run after a slow read or from an event, when
    // the address may have changed.
    const { pathname } = window.location;
    // Another conversation in which the agent is working stays open.
    const working = openTicketKey(pathname) !== undefined && !isOpenTicket(pathname, ticket);
    if (!working) navigate(paths.tickets(), { replace: true });
  };

  const { data, error, reload, setData } = useLoad<OpenTicket | undefined>(
    ticketId,
    async (signal) => {
      const ticket = await readTicket(ticketId, signal);
      if (canAccessTicket(ticket, user)) return { ticket, contact: ticket.contact };
      // A read that was aborted no longer counts, so its refusal must not close the dialog or move
      // the page.
      if (!signal.aborted) leave(ticket, "Acesso não permitido");
      return undefined;
    },
    { delay: 500 },
  );
  useReconnect(reload);

  // Until a record is there, the three subscriptions below stay off: there is nothing to lay a
  // change over, and access was not checked yet.
  const known = data !== undefined;
  useRealtime(
    "ticket",
    (event) => {
      if (event.action === "delete" && data && sameId(event.ticketId, ticketId)) leave(data.ticket);
      if (event.action !== "update" || !sameId(event.ticket.id, ticketId)) return;
      // Access is judged on the merged ticket, so fields that the event changes are seen together
      // with those already loaded.
      const ticket = withTicket(event.ticket)(data)?.ticket ?? event.ticket;
      // `setData` gets the function and not the ticket computed above, so the change applies to
      // the data held at that time.
      if (canAccessTicket(ticket, user)) setData(withTicket(event.ticket));
      else leave(ticket, "Acesso ao atendimento negado");
    },
    { enabled: known, room: ["RareBox", String(ticketId)] },
  );
  useRealtime(
    "contact",
    (event) => {
      if (event.action === "update" && sameId(event.contact.id, data?.contact?.id)) {
        setData(withContact(event.contact));
      }
    },
    { enabled: known },
  );
  useRealtime(
    "ticket-access-denied",
    (event) => {
      if (data && sameId(event.ticketId, ticketId)) leave(data.ticket, "Acesso ao atendimento negado");
    },
    { enabled: known },
  );

  // Only a failure with nothing loaded takes over the view. When a later reload fails, the
  // conversation stays on screen.
  if (error && !data) return <LoadFailure onRetry={reload} />;
  return (
    <>
      <TicketHeader loading={!data}>
        {data && <TicketInfo contact={data.contact} ticket={data.ticket} onChanged={reload} />}
      </TicketHeader>
      {!data && <MessagesWaiting />}
      {data && (
        <ReplyMessageProvider>
          <MessagesList ticket={data.ticket} ticketId={data.ticket.id} isGroup={isGroupTicket(data.ticket)} />
        </ReplyMessageProvider>
      )}
    </>
  );
}

/** Shows a conversation live, without leaving the list. */
export function TicketMessagesDialog({ open, handleClose, ticketId }: Props) {
  return (
    <Dialog
      open={open}
      onClose={handleClose}
      maxWidth="md"
      fullWidth
      slotProps={{ paper: { className: styles.paper, "aria-label": "Histórico do atendimento" } }}
    >
      <div className={styles.conversation}>
        {open && <LiveConversation key={ticketId} handleClose={handleClose} ticketId={ticketId} />}
      </div>
      <DialogActions>
        <Button onClick={handleClose}>Fechar</Button>
      </DialogActions>
    </Dialog>
  );
}
