const checks = new Set<() => boolean>();

/**
 * Keeps the page from reloading by itself while `isBusy` says so: what a reload would cut off, such as a call, a
 * recording or a file on its way. Gives the way to end it.
 */
export function keepPageWhile(isBusy: () => boolean): () => void {
  checks.add(isBusy);
  return () => void checks.delete(isBusy);
}

export const mayReload = (): boolean => ![...checks].some((isBusy) => isBusy());

/** The same until some work has ended, well or not. */
export function keepPageUntil<T>(work: Promise<T>): Promise<T> {
  return work.finally(keepPageWhile(() => true));
}
