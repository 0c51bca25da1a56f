import { toastError } from "../../core/http/toastError";
import { useTicketsContext } from "./TicketsContext";
import { conflictHolder } from "./ticketConflict";

/**
 * Tells an agent that somebody else attends the conversation already, and who. False for any other failure,
 * which is left to the caller.
 */
export function useTicketConflict(): (failure: unknown) => boolean {
  const { tellHolder } = useTicketsContext();
  return (failure) => {
    const name = conflictHolder(failure);
    if (name === undefined) return false;
    if (name === null) toastError("Este ticket já está sendo atendido por outro atendente.");
    else tellHolder(name || "Atendente");
    return true;
  };
}
