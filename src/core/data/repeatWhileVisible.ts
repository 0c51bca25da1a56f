/**
 * Runs the work every `interval` ms, the first time `atOnce` if wanted, and returns how to stop. A hidden tab skips its
 * turns and makes up for them as soon as somebody looks at it again.
 */
export function repeatWhileVisible(work: () => void, interval: number, atOnce = false): () => void {
  let missed = false;
  const turn = () => {
    missed = document.hidden;
    if (!missed) work();
  };
  const onVisibility = () => {
    if (missed && !document.hidden) turn();
  };
  const timer = setInterval(turn, interval);
  document.addEventListener("visibilitychange", onVisibility);
  if (atOnce) turn();
  return () => {
    clearInterval(timer);
    document.removeEventListener("visibilitychange", onVisibility);
  };
}
