import { useEffect, useEffectEvent, useState } from "react";
import { useReconnect } from "../../core/realtime/useRealtime";
import { repeatWhileVisible } from "./repeatWhileVisible";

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
  useReconnect(() => setConnection((count) => count + 1), key !== null);

  useEffect(() => {
    if (key === null) return;
    const poll = new AbortController();
    const turn = () => void onTurn(poll.signal);
    turn();
    const stop = repeatWhileVisible(turn, interval);
    return () => {
      stop();
      poll.abort();
    };
  }, [key, interval, connection]);
}
