import { createContext, type ReactNode, useContext, useMemo, useRef } from "react";
import type { Ticket } from "./ticket";

/** A ticket just opened from a list, one whose status a header changed, or none any more. */
export type CurrentTicket =
  { id: number; uuid: string; code: string } | (Ticket & { code: string }) | { id: null; code: null };

interface TicketsValue {
  setCurrentTicket: (ticket: CurrentTicket) => void;
}

const TicketsContext = createContext<TicketsValue>({ setCurrentTicket: () => undefined });

export const useTicketsContext = (): TicketsValue => useContext(TicketsContext);

/** Keeps which ticket the agent has open. */
export function TicketsContextProvider({ children }: { children: ReactNode }) {
  const current = useRef<CurrentTicket>({ id: null, code: null });
  const value = useMemo<TicketsValue>(
    () => ({
      setCurrentTicket: (ticket) => {
        current.current = ticket;
      },
    }),
    [],
  );
  return <TicketsContext value={value}>{children}</TicketsContext>;
}
