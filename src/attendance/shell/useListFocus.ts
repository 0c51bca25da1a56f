import { useEffect, useRef } from "react";
import { goToListWhenLost } from "../tickets/nextStep";

/** With a conversation the focus in it leaves the page; it goes on among the others. */
export function useListFocus(ticketKey: string | undefined): void {
  const former = useRef(ticketKey);
  useEffect(() => {
    if (former.current && !ticketKey) goToListWhenLost();
    former.current = ticketKey;
  }, [ticketKey]);
}
