type Fetch = () => Promise<unknown>;

/** On a slow line, what is on the screen comes first. */
const patience = 10_000;
const pause = 200;

const waiting: Fetch[] = [];
let begun = false;

function whenIdle(work: () => void): void {
  const soon = () => ("requestIdleCallback" in window ? requestIdleCallback(work) : work());
  setTimeout(soon, Math.max(pause, patience - performance.now()));
}

async function fetchNext(): Promise<void> {
  // What can't be fetched now is asked for again when it is opened.
  await waiting[0]?.().catch(() => undefined);
  waiting.shift();
  if (waiting.length) whenIdle(fetchNext);
}

/** Puts a part in the line of those that are fetched before anybody asks for them. */
export function fetchLater(fetch: Fetch): void {
  waiting.push(fetch);
  if (begun && waiting.length === 1) whenIdle(fetchNext);
}

/** Begins to fetch, one part after the other, while the browser has nothing better to do. */
export function beginFetching(): void {
  const { connection } = navigator as { connection?: { saveData?: boolean } };
  if (connection?.saveData) return;
  begun = true;
  if (waiting.length) whenIdle(fetchNext);
}
