import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useReconnect } from "../realtime/useRealtime";
import { repeatWhileVisible } from "./repeatWhileVisible";

/** A page's requests and its first connection start together; what was asked so lately is asked only once. */
const lately = 1000;

/**
 * Asks at once, every `interval` ms and after a lost connection for what `key` stands for; a null key asks
 * nothing. With another key the poll starts over, and its signal tells that a late answer no longer counts.
 */
export function usePoll(
  key: string | null,
  ask: (signal: AbortSignal) => Promise<void>,
  interval: number,
): void {
  const onTurn = useEffectEvent(ask);
  const [connection, setConnection] = useState(0);
  const lastTurn = useRef(0);
  useReconnect(() => {
    if (Date.now() - lastTurn.current > lately) setConnection((count) => count + 1);
  }, key !== null);

  useEffect(() => {
    if (key === null) return;
    const poll = new AbortController();
    const turn = () => {
      lastTurn.current = Date.now();
      void onTurn(poll.signal);
    };
    turn();
    const stop = repeatWhileVisible(turn, interval);
    return () => {
      stop();
      poll.abort();
    };
  }, [key, interval, connection]);
}
