/** Gathers what arrives in a burst and hands it over as one change, `wait` ms after the first piece. */
export function createBatch<T>(wait: number, apply: (pieces: T[]) => void) {
  let pieces: T[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;
  const flush = () => {
    clearTimeout(timer);
    timer = undefined;
    const gathered = pieces;
    pieces = [];
    if (gathered.length > 0) apply(gathered);
  };
  return {
    add(piece: T) {
      pieces.push(piece);
      timer ??= setTimeout(flush, wait);
    },
    flush,
    cancel() {
      clearTimeout(timer);
      timer = undefined;
      pieces = [];
    },
  };
}
