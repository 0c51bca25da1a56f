let leftAt = Number.NEGATIVE_INFINITY;
// Rules are also tested where there is no page.
globalThis.window?.addEventListener("beforeunload", () => {
  leftAt = performance.now();
});

/**
 * Passes a failure on, but not while the page is being left: Firefox then ends at once whatever the page fetches, and
 * shows the page until the next one is there. Whoever stays after all is told 10 s later.
 */
export async function afterLeaving(failure: unknown): Promise<never> {
  const left = leftAt + 10_000 - performance.now();
  if (left > 0) await new Promise((stayed) => setTimeout(stayed, left));
  throw failure;
}
