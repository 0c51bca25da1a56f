import { useState } from "react";
import { toastError } from "../../core/http/toastError";
import { conflictHolder } from "./ticketConflict";

/** Tells an agent that somebody else attends the conversation already, and who. */
export function useTicketConflict() {
  const [holder, setHolder] = useState("");
  return {
    /** False for any other failure, which is left to the caller. */
    tell: (failure: unknown): boolean => {
      const name = conflictHolder(failure);
      if (name === undefined) return false;
      if (name === null) toastError("Este ticket já está sendo atendido por outro atendente.");
      else setHolder(name || "Atendente");
      return true;
    },
    /** For the dialog that names the colleague. */
    notice: { open: holder !== "", attendingUserName: holder, onClose: () => setHolder("") },
  };
}
