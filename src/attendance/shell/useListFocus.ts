import { useEffect } from "react";
import { goToListWhenLost } from "../tickets/nextStep";

/** With a conversation the focus in it leaves the page; it goes on among the others. */
export function useListFocus(ticketKey: string | undefined): void {
  useEffect(() => (ticketKey ? goToListWhenLost : undefined), [ticketKey]);
}
