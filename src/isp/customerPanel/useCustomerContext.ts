import { useCallback, useEffect, useEffectEvent, useRef, useState } from "react";
import { sameId } from "../../core/data/records";
import { useLostAnswers } from "../../core/data/useLostAnswers";
import { useRealtime, useReconnect } from "../../core/realtime/useRealtime";
import { createContextLoader, type LoaderState } from "./contextLoader";
import { type IspTicketContext, readCustomer } from "./ispContext";

const pause = 500;
const unread: LoaderState = { reading: null, loading: true, warning: "", readAt: null };

/**
 * What the provider's system knows of one conversation's customer, read again when something happens in it. While an
 * action runs nothing is read: the action changes what there is to read, and the reading follows it.
 */
export function useCustomerContext(
  ticketId: number,
  acting: boolean,
  onContext: (context: IspTicketContext) => void,
) {
  const [state, setState] = useState(unread);
  const loader = useRef<ReturnType<typeof createContextLoader>>(null);
  const timer = useRef(0);
  // An action that began before this panel did will have changed what the panel reads first.
  const missed = useRef(acting);
  const onGood = useEffectEvent(onContext);

  useEffect(() => {
    const made = createContextLoader({
      read: () => readCustomer(ticketId),
      onChange: setState,
      onGood: ({ context }) => onGood(context),
    });
    loader.current = made;
    void made.load();
    return () => {
      made.end();
      window.clearTimeout(timer.current);
    };
  }, [ticketId]);

  const load = useCallback(async (background = false) => {
    await loader.current?.load({ background });
  }, []);

  const refresh = useEffectEvent(() => {
    if (acting) missed.current = true;
    else void load(true);
  });
  const schedule = () => {
    window.clearTimeout(timer.current);
    timer.current = window.setTimeout(() => refresh(), pause);
  };
  useEffect(() => {
    if (acting || !missed.current) return;
    missed.current = false;
    void load(true);
  }, [acting, load]);

  useRealtime("appMessage", ({ message }) => {
    if (sameId(message?.ticketId, ticketId)) schedule();
  });
  useRealtime("ticket", (event) => {
    if (sameId("ticket" in event ? event.ticket.id : event.ticketId, ticketId)) schedule();
  });
  useRealtime("automation-monitor", schedule);
  useReconnect(schedule);
  useLostAnswers(schedule);
  const onSeen = useEffectEvent(() => {
    if (document.visibilityState === "visible") schedule();
  });
  useEffect(() => {
    const listener = () => onSeen();
    document.addEventListener("visibilitychange", listener);
    return () => document.removeEventListener("visibilitychange", listener);
  }, []);

  return { ...state, load };
}
