/** A connection that is so long in coming is no reason to show nothing. */
const patience = 1500;

let held: { released: Promise<void>; release: () => void } | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * Events tell only what changes while the connection stands; what was read before it would have to be read again. So
 * what a page reads at its start waits for the first connection.
 */
export function holdReadings(): void {
  releaseReadings();
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  held = { released, release };
}

/** Answers whether they were still waiting: then nothing was read yet that could have missed an event. */
export function releaseReadings(): boolean {
  const waited = held !== undefined;
  clearTimeout(timer);
  timer = undefined;
  held?.release();
  held = undefined;
  return waited;
}

/** What a reading waits for before it is sent, if anything. */
export function readingsReleased(): Promise<void> | undefined {
  // The connection may be on its way long before anybody waits for it.
  if (held) timer ??= setTimeout(releaseReadings, patience);
  return held?.released;
}
