import { useNavigate } from "react-router";
import {
  callCustomer,
  changeTicketStatus,
  finishTicket,
} from "../../attendance/ticketScreen/ticketCommandService";
import type { Ticket } from "../../attendance/tickets/ticket";
import { conflictText } from "../../attendance/tickets/ticketConflict";
import { moveAway } from "../../attendance/transfer/ownMoves";
import { useIsShown } from "../../core/data/useIsShown";
import { useSave } from "../../core/data/useSave";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";

/** Says who was quicker; false for any other failure. */
function tellConflict(failure: unknown): boolean {
  const text = conflictText(failure);
  if (text) toast.warning(text);
  return Boolean(text);
}

/** What an agent does with the open conversation. Its new state comes by event, as it does for everybody. */
export function usePaneCommands(ticket: Ticket, list: string) {
  const { user } = useSession();
  const navigate = useNavigate();
  const { saving, run } = useSave();
  // The exchange may take its time; the conversation goes on meanwhile.
  const { run: runCall } = useSave();
  const isShown = useIsShown();

  const updateTicketFromPane = async (change: () => Promise<unknown>, done: string) => {
    const changed = await run(() => moveAway(ticket.id, change), {
      onFailure: tellConflict,
      failureText: conflictText,
      about: ticket.contact?.name,
    });
    if (changed) toast.success(done);
    return changed;
  };
  /** Back to the list, unless the agent has gone on already. */
  const leave = () => {
    if (isShown()) navigate(list);
  };

  return {
    updating: saving,
    call: () =>
      runCall(async () => {
        await callCustomer(ticket.id);
        toast.success("Chamando pelo PABX…");
      }),
    giveBack: async () => {
      // Its automation stays as it is.
      const change = () => changeTicketStatus({ id: ticket.id }, "pending", null);
      if (await updateTicketFromPane(change, "Atendimento devolvido à fila.")) leave();
    },
    reopen: () =>
      updateTicketFromPane(() => changeTicketStatus(ticket, "open", user.id), "Atendimento reaberto."),
    finish: async (stageId: string) => {
      const change = () => finishTicket(ticket.id, user.id ?? null, stageId);
      if (await updateTicketFromPane(change, "Atendimento finalizado.")) leave();
    },
  };
}
