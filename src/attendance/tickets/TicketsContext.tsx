import { createContext, type ReactNode, useContext, useMemo, useRef, useState } from "react";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import type { Ticket } from "./ticket";

const TicketAlreadyOpenDialog = lazyDialog(() =>
  import("./TicketAlreadyOpenDialog").then((module) => module.TicketAlreadyOpenDialog),
);

/** `code` is new each time: for a row that was pressed it is the moment. */
type OpenedTicket = Ticket & { code: string };

/** A ticket just opened from a list, one whose status a header changed, or none any more. */
type CurrentTicket = OpenedTicket | { id: null; code: null };

interface TicketsValue {
  setCurrentTicket: (ticket: CurrentTicket) => void;
  /** What is known of the conversation under this key, when it is the one that was just opened. */
  currentTicket: (ticketKey: string) => OpenedTicket | undefined;
  /** Says that a colleague attends the conversation already; the notice outlives the screen it comes from. */
  tellHolder: (name: string) => void;
}

const TicketsContext = createContext<TicketsValue>({
  setCurrentTicket: () => undefined,
  currentTicket: () => undefined,
  tellHolder: () => undefined,
});

export const useTicketsContext = (): TicketsValue => useContext(TicketsContext);

/** Keeps which ticket the agent has open. */
export function TicketsContextProvider({ children }: { children: ReactNode }) {
  const current = useRef<CurrentTicket>({ id: null, code: null });
  const [holder, tellHolder] = useState("");
  const value = useMemo<TicketsValue>(
    () => ({
      setCurrentTicket: (ticket) => {
        current.current = ticket;
      },
      currentTicket: (ticketKey) => {
        const { current: ticket } = current;
        return ticket.id !== null && ticket.uuid === ticketKey ? ticket : undefined;
      },
      tellHolder,
    }),
    [],
  );
  return (
    <TicketsContext value={value}>
      {children}
      <TicketAlreadyOpenDialog
        open={holder !== ""}
        attendingUserName={holder}
        onClose={() => tellHolder("")}
      />
    </TicketsContext>
  );
}
