/*
 * Turns the commands of the open conversation into back-end calls, dialogs or navigation. Work
 * goes through one runner, whose result decides what follows: after success the agent leaves for
 * the list or, on reopening, stays with the ticket. After a failure nothing moves on.
 */
import { useState } from "react";
import { useNavigate } from "react-router";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { useTicketsContext } from "../tickets/TicketsContext";
import type { Ticket } from "../tickets/ticket";
import type { TicketCommandName } from "../tickets/ticketCommands";
import { useTicketConflict } from "../tickets/useTicketConflict";
import { moveAway } from "../transfer/ownMoves";
import { changeTicketStatus, deleteTicket, finishTicket } from "./ticketCommandService";
import { useTicketWork } from "./useTicketWork";

type TicketDialogName = "history" | "transfer" | "finish" | "call" | "schedule" | "delete";

export interface TicketDesk {
  busy: boolean;
  dialog: TicketDialogName | null;
  /**
   * The two excluded names have no branch in act and are no dialog names either.
   */
  act: (name: Exclude<TicketCommandName, "search" | "profile">) => void;
  /**
   * An empty stageId finishes the conversation without sending it to the CRM.
   */
  finish: (stageId: string) => Promise<void>;
  remove: () => Promise<void>;
  closeDialog: () => void;
}

/** Carries out what an agent does with the conversation on the screen. */
export function useTicketCommands(ticket: Ticket): TicketDesk {
  const { user } = useSession();
  const { setCurrentTicket } = useTicketsContext();
  const navigate = useNavigate();
  const { saving, run } = useTicketWork(ticket.contact?.name);
  const [dialog, setDialog] = useState<TicketDialogName | null>(null);
  const tellConflict = useTicketConflict();
  // Somebody else was faster, or the back end did it and its answer was lost.
  if (dialog === "finish" && ticket.status !== "open") setDialog(null);

  const leave = () => {
    setCurrentTicket({ id: null, code: null });
    navigate(paths.tickets());
  };
  const reopen = async () => {
    const work = () => changeTicketStatus(ticket, "open", user.id);
    // The ticket stays with this agent, so moveAway isn't needed here as it is for the commands
    // that give it up.
    if (await run(work, { action: "reopen", onFailure: tellConflict })) {
      setCurrentTicket({ ...ticket, code: "#open" });
    }
  };
  const giveBack = async () => {
    // The move is registered as the agent's own, so that the open screen doesn't report the lost
    // access as a denial. The null takes the agent off the ticket, which waits again for anybody.
    const work = () => moveAway(ticket.id, () => changeTicketStatus(ticket, "pending", null));
    if (await run(work, { action: "return", onFailure: tellConflict })) leave();
  };

  return {
    busy: saving,
    dialog,
    // Returns at once without waiting for the work; busy tells when it runs. Every name not caught
    // before the last branch must be a dialog name.
    act: (name) => {
      if (name === "reopen") void reopen();
      else if (name === "return") void giveBack();
      else if (name === "email") navigate(paths.emails(ticket.id));
      else setDialog(name);
    },
    finish: async (stageId) => {
      const work = () => moveAway(ticket.id, () => finishTicket(ticket.id, user.id ?? null, stageId));
      // Only success leaves the screen; on failure this code doesn't close the dialog.
      if (await run(work, { action: "finish", onFailure: tellConflict })) leave();
    },
    remove: async () => {
      if (await run(() => moveAway(ticket.id, () => deleteTicket(ticket.id)), { action: "delete" })) leave();
    },
    closeDialog: () => setDialog(null),
  };
}
