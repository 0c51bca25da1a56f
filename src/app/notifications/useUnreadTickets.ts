import { useEffect, useReducer, useState } from "react";
import { useTickets } from "../../attendance/tickets/useTickets";
import { createBatch } from "../../core/data/batch";
import { useReconnect } from "../../core/realtime/useRealtime";
import { noUnreadTickets, type UnreadChange, unreadTicketsReducer } from "./unreadTickets";

/** The conversations with unread messages: read once, then followed by what events say of them. */
export function useUnreadTickets(enabled: boolean) {
  const [state, dispatch] = useReducer(unreadTicketsReducer, noUnreadTickets);
  const [round, setRound] = useState(0);
  const [batch] = useState(() => createBatch<UnreadChange>(100, dispatch));
  const { tickets, loading, error, reload } = useTickets({
    withUnreadMessages: "true",
    skip: !enabled,
    reloadKey: round,
  });

  useEffect(() => {
    batch.flush();
    dispatch([{ type: "loaded", tickets }]);
  }, [tickets, batch]);
  useEffect(() => batch.cancel, [batch]);
  useReconnect(() => {
    batch.flush();
    dispatch([{ type: "asked" }]);
    setRound((count) => count + 1);
  }, enabled);

  return {
    tickets: enabled ? state.tickets : noUnreadTickets.tickets,
    change: batch.add,
    reading: { loading, error, reload },
  };
}
