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

/** Whether some tab of the browser shows this conversation to somebody. */
export async function isBeingRead({ uuid }: { uuid: string }): Promise<boolean> {
  try {
    const { held = [] } = await navigator.locks.query();
    return held.some(({ name }) => name === lockOf(uuid));
  } catch {
    return false;
  }
}
