import { useEffect, useEffectEvent, useRef } from "react";
import { shareTickets } from "../../attendance/tickets/ticketService";
import { useLoad } from "../../core/data/useLoad";
import { useRealtime, useReconnect } from "../../core/realtime/useRealtime";

/** After the last of several events; a storm of them is counted once. */
const calm = 1500;

/** How many of the customers' conversations hold something unread; what can't be counted stays as it was. */
export function useUnreadTotal(onUnreadTotal?: (total: number) => void): {
  unreadCount: number;
  countAgain: () => void;
} {
  const timer = useRef(0);
  const { data, reload } = useLoad(
    "unread",
    async () => {
      const query = { status: "active", isGroup: "false", withUnreadMessages: "true", pageNumber: 1 };
      return (await shareTickets(query)).count;
    },
    { report: false },
  );
  const tell = useEffectEvent((total: number) => onUnreadTotal?.(total));
  useEffect(() => {
    if (data !== undefined) tell(data);
  }, [data]);

  const schedule = () => {
    clearTimeout(timer.current);
    timer.current = window.setTimeout(reload, calm, "background");
  };
  useEffect(() => () => clearTimeout(timer.current), []);
  useRealtime("ticket", schedule);
  useRealtime("appMessage", schedule);
  useReconnect(reload);
  return { unreadCount: data ?? 0, countAgain: reload };
}
