import {
  callCustomer,
  changeTicketStatus,
  finishTicket,
} from "../../attendance/ticketScreen/ticketCommandService";
import { useTicketWork } from "../../attendance/ticketScreen/useTicketWork";
import { writeOn } from "../../attendance/tickets/nextStep";
import type { Ticket } from "../../attendance/tickets/ticket";
import { conflictText } from "../../attendance/tickets/ticketConflict";
import { moveAway } from "../../attendance/transfer/ownMoves";
import { claimCursor } from "../../core/browser/cursor";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";

/** Says who was quicker; false for any other failure. */
function tellConflict(failure: unknown): boolean {
  const text = conflictText(failure);
  if (text) toast.warning(text);
  return Boolean(text);
}

/** What an agent does with the open conversation. Its new state comes by event, as it does for everybody. */
export function usePaneCommands(ticket: Ticket, leave: () => void) {
  const { user } = useSession();
  const customer = ticket.contact?.name;
  const { saving: updating, run } = useTicketWork(customer);
  // The exchange may take its time; the conversation goes on meanwhile.
  const { saving: calling, run: runCall } = useTicketWork(customer);

  const updateTicketFromPane = async (action: string, change: () => Promise<unknown>, done: string) => {
    const changed = await run(() => moveAway(ticket.id, change), { action, onFailure: tellConflict });
    if (changed) toast.success(done);
    return changed;
  };

  return {
    updating,
    calling,
    call: async () => {
      writeOn();
      if (await runCall(() => callCustomer(ticket.id), { action: "call" })) {
        toast.success("Chamando pelo PABX…");
      }
    },
    giveBack: async () => {
      // Its automation stays as it is.
      const change = () => changeTicketStatus({ id: ticket.id }, "pending", null);
      if (await updateTicketFromPane("return", change, "Atendimento devolvido à fila.")) leave();
    },
    reopen: () => {
      claimCursor();
      return updateTicketFromPane(
        "reopen",
        () => changeTicketStatus(ticket, "open", user.id),
        "Atendimento reaberto.",
      );
    },
    finish: async (stageId: string) => {
      const change = () => finishTicket(ticket.id, user.id ?? null, stageId);
      if (await updateTicketFromPane("finish", change, "Atendimento finalizado.")) leave();
    },
  };
}
