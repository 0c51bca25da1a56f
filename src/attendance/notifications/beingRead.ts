const lockOf = (ticketKey: string) => `tarvix:reading:${ticketKey}`;

/**
 * Tells the browser's other tabs that this conversation is being read here, until the answer is called or the
 * tab is gone.
 */
export function markBeingRead(ticketKey: string): () => void {
  let end = () => {};
  const reading = new Promise<void>((resolve) => {
    end = resolve;
  });
  navigator.locks?.request(lockOf(ticketKey), { mode: "shared" }, () => reading).catch(() => undefined);
  return end;
}

let asked: Promise<LockManagerSnapshot> | undefined;

/** One look at the browser's locks serves all who ask within a moment. */
function heldLocks(): Promise<LockManagerSnapshot> {
  if (!asked) {
    asked = navigator.locks.query();
    setTimeout(() => {
      asked = undefined;
    }, 100);
  }
  return asked;
}

/** Whether some tab of the browser shows this conversation to somebody. */
export async function isBeingRead({ uuid }: { uuid: string }): Promise<boolean> {
  const wanted = lockOf(uuid);
  try {
    const { held = [] } = await heldLocks();
    return held.some(({ name }) => name === wanted);
  } catch {
    return false;
  }
}
