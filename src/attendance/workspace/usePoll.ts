import { useEffect, useEffectEvent } from "react";
import { repeatWhileVisible } from "./repeatWhileVisible";

/**
 * Asks at once and every `interval` ms for what `key` stands for; a null key asks nothing. With another key
 * the poll starts over, and its signal tells that a late answer no longer counts.
 */
export function usePoll(
  key: string | null,
  ask: (signal: AbortSignal) => Promise<void>,
  interval: number,
): void {
  const onTurn = useEffectEvent(ask);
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
  }, [key, interval]);
}
