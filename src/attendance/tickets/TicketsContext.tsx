import { createContext, type ReactNode, useContext, useMemo, useRef } from "react";
import type { Ticket } from "./ticket";

/** A ticket just opened from a list, one whose status a header changed, or none any more. */
export type CurrentTicket = (Ticket & { code: string }) | { id: null; code: null };

interface TicketsValue {
  setCurrentTicket: (ticket: CurrentTicket) => void;
  /** What is known of the conversation under this key, when it is the one that was just opened. */
  currentTicket: (ticketKey: string) => Ticket | undefined;
}

const TicketsContext = createContext<TicketsValue>({
  setCurrentTicket: () => undefined,
  currentTicket: () => undefined,
});

export const useTicketsContext = (): TicketsValue => useContext(TicketsContext);

/** Keeps which ticket the agent has open. */
export function TicketsContextProvider({ children }: { children: ReactNode }) {
  const current = useRef<CurrentTicket>({ id: null, code: null });
  const value = useMemo<TicketsValue>(
    () => ({
      setCurrentTicket: (ticket) => {
        current.current = ticket;
      },
      currentTicket: (ticketKey) => {
        const { current: ticket } = current;
        return ticket.id !== null && ticket.uuid === ticketKey ? ticket : undefined;
      },
    }),
    [],
  );
  return <TicketsContext value={value}>{children}</TicketsContext>;
}
