const span = 1000;
const stormFrom = 50;

/**
 * Counts events by the second, and says when a storm of them has ebbed away: then it is worth comparing a
 * list with the back end's once more.
 */
export function createStormWatch() {
  let onCalm: (() => void) | undefined;
  let count = 0;
  let began = 0;
  let lastStorm = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const look = () => {
    const ebbed = Date.now() - lastStorm >= 2 * span;
    timer = ebbed ? undefined : setTimeout(look, span);
    if (ebbed) onCalm?.();
  };

  return {
    /** Answers how many events came in the present second. */
    count(): number {
      const now = Date.now();
      if (now - began > span) {
        began = now;
        count = 0;
      }
      if (++count >= stormFrom) {
        lastStorm = now;
        timer ??= setTimeout(look, 2 * span);
      }
      return count;
    },
    /** Calls the listener after each storm, until the answer is called. */
    whenCalm(listener: () => void): () => void {
      onCalm = listener;
      return () => {
        onCalm = undefined;
        clearTimeout(timer);
        timer = undefined;
      };
    },
  };
}
