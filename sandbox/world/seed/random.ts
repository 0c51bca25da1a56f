/** Chance that falls the same way at every start. */
export function chance(seed: number) {
  let state = seed;
  const next = () => {
    // `| 0` wraps the sum to 32 bits, so the state stays a whole number however often it is drawn.
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4_294_967_296;
  };
  // Both ends can come up: for 1 to 3, a draw of 0.99 gives 1 + floor(2.97) = 3.
  const between = (from: number, to: number) => from + Math.floor(next() * (to - from + 1));
  const oneOf = <T>(values: readonly T[]): T => values[between(0, values.length - 1)] as T;
  return { next, between, oneOf };
}

export type Chance = ReturnType<typeof chance>;
