import { useEffect, useEffectEvent, useReducer } from "react";
import { sameId } from "../../core/data/records";
import { usePoll } from "../../core/data/usePoll";
import { useSave } from "../../core/data/useSave";
import { toastError } from "../../core/http/toastError";
import { useRealtime } from "../../core/realtime/useRealtime";
import { hasEnded, lacksCode, newPairing, qrDialogState, qrPairingReducer } from "./qrPairing";
import { readSession, startPairing } from "./sessionService";

/**
 * Follows the pairing of one connection, from the moment when somebody looks at it: what the back end answers and
 * announces, and the clock. Whoever shows another connection, or this one again, begins anew. While a new code is
 * `awaited`, the session is still the former one.
 */
export function useQrPairing(id: number, awaited: boolean) {
  const [pairing, dispatch] = useReducer(qrPairingReducer, { ...newPairing, restarting: awaited });
  const { run } = useSave();
  const state = qrDialogState(pairing);

  const read = async (signal: AbortSignal) => {
    try {
      const session = await readSession(id, signal);
      if (!signal.aborted) dispatch({ type: "session", session });
    } catch (failure) {
      if (signal.aborted) return;
      if (pairing.loading) toastError(failure, true);
      dispatch({ type: "unread" });
    }
  };
  // While a new code is asked for, answers would still show the former one.
  const poll = usePoll(pairing.restarting ? null : id, read, () => (hasEnded(state) ? null : 2500));

  useRealtime("whatsappSession", ({ action, session }) => {
    if (action !== "update" || !sameId(session?.id, id) || pairing.restarting) return;
    dispatch({ type: "session", session });
    // What is being read may be older than this.
    if (poll.loading) poll.reload("background");
  });

  useEffect(() => {
    if (!awaited) dispatch({ type: "restarted" });
  }, [awaited]);

  // Each state has its whole seconds.
  useEffect(() => {
    const clock = setInterval(() => dispatch({ type: "second" }), 1000);
    return () => clearInterval(clock);
  }, [state]);

  const restart = () =>
    run(async () => {
      dispatch({ type: "restart" });
      try {
        await startPairing(id);
      } catch (failure) {
        dispatch({ type: "notRestarted" });
        throw failure;
      }
      dispatch({ type: "restarted" });
    });
  const restartAlone = useEffectEvent(restart);
  const needsCode = lacksCode(pairing);
  const restartsAlone = needsCode && !pairing.restarted && !pairing.restarting;
  useEffect(() => {
    if (!restartsAlone) return;
    const timer = setTimeout(() => void restartAlone(), 1200);
    return () => clearTimeout(timer);
  }, [restartsAlone]);

  return { pairing, state, needsCode, restart };
}
