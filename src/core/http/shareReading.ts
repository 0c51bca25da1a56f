/** How old an answer may be for those who don't need the very latest, such as the numbers beside a list. */
const aMoment = 1000;

const readings = new Map<string, { asked: number; answer: Promise<unknown> }>();

/**
 * What several parts of a page ask as it opens is asked once: an answer serves everybody who names the same `key`, as
 * long as it was asked for after the time `since`. `ask` gets no signal, as others may still wait when one has left.
 */
export function shareReading<T>(
  key: string,
  ask: () => Promise<T>,
  since: number = Date.now() - aMoment,
): Promise<T> {
  const held = readings.get(key);
  if (held && held.asked >= since) return held.answer as Promise<T>;
  const own = { asked: Date.now(), answer: ask() };
  const forget = () => {
    if (readings.get(key) === own) readings.delete(key);
  };
  readings.set(key, own);
  own.answer.then(() => setTimeout(forget, aMoment), forget);
  return own.answer;
}

/** Whatever was asked before may have missed a change. */
export const forgetReadings = (): void => readings.clear();
