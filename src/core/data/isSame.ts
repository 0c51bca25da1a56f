export type Fields = Record<string, unknown>;

export const isPlain = (value: unknown): value is Fields =>
  typeof value === "object" && value !== null && Object.getPrototypeOf(value) === Object.prototype;

export const keysOf = (...all: Fields[]) => [...new Set(all.flatMap(Object.keys))];

/** Whether two values hold the same. Files, dates and the like do only when they are one. */
export function isSame(one: unknown, other: unknown): boolean {
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((entry, place) => isSame(entry, other[place]));
  }
  if (isPlain(one) && isPlain(other)) return keysOf(one, other).every((key) => isSame(one[key], other[key]));
  return Object.is(one, other);
}
