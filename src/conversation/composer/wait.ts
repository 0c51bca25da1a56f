/** Resolves after so many ms, or rejects when the signal says that nobody waits any more. */
export const wait = (ms: number, signal: AbortSignal): Promise<void> =>
  new Promise((done, stop) => {
    signal.throwIfAborted();
    const timer = setTimeout(done, ms);
    const leave = () => {
      clearTimeout(timer);
      stop(signal.reason);
    };
    signal.addEventListener("abort", leave, { once: true });
  });
