import { useCallback, useRef, useState } from "react";
import { toastError } from "../../core/http/toastError";

/**
 * Runs the steps of a screen side by side, but none that is still running. A failure is told; `run` resolves to
 * whether the step was done.
 */
export function useSteps(): {
  busy: boolean;
  run: (step: string, work: () => Promise<unknown>) => Promise<boolean>;
} {
  const running = useRef(new Set<string>());
  const [count, setCount] = useState(0);
  const run = useCallback(async (step: string, work: () => Promise<unknown>) => {
    if (running.current.has(step)) return false;
    running.current.add(step);
    setCount(running.current.size);
    return work()
      .then(
        () => true,
        (failure) => {
          toastError(failure, true);
          return false;
        },
      )
      .finally(() => {
        running.current.delete(step);
        setCount(running.current.size);
      });
  }, []);
  return { busy: count > 0, run };
}
