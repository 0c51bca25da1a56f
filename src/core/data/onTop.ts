import { identity } from "./records";

type Entry = { id: number | string };
type Fields = Record<string, unknown>;

const isPlain = (value: unknown): value is Fields =>
  typeof value === "object" && value !== null && Object.getPrototypeOf(value) === Object.prototype;

const keysOf = (...all: Fields[]) => [...new Set(all.flatMap(Object.keys))];

/** Files, dates and the like are the same only when they are one. */
function isSame(one: unknown, other: unknown): boolean {
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((entry, place) => isSame(entry, other[place]));
  }
  if (isPlain(one) && isPlain(other)) return keysOf(one, other).every((key) => isSame(one[key], other[key]));
  return Object.is(one, other);
}

const isEntry = (value: unknown): value is Entry => isPlain(value) && Boolean(value.id);
const byId = (list: unknown[]) => new Map(list.filter(isEntry).map((entry) => [identity(entry), entry]));

/** Rows that somebody else has added stay, and those that somebody else has removed don't come back. */
function entriesOnTop(began: unknown[], typed: unknown[], now: unknown[]): unknown[] {
  const [former, present, kept] = [byId(began), byId(now), byId(typed)];
  const edited = typed.flatMap((entry) => {
    const start = isEntry(entry) ? former.get(identity(entry)) : undefined;
    if (!start) return [entry];
    const held = present.get(identity(start));
    return held ? [onTop<unknown>(start, entry, held)] : [];
  });
  const added = [...present].filter(([id]) => !former.has(id) && !kept.has(id));
  return [...edited, ...added.map(([, entry]) => entry)];
}

/**
 * What somebody edited, on top of what a record has become meanwhile: `began` is what the form showed first, `typed`
 * what stands in it, `now` what it would begin with by now. What was left alone is as it is now.
 */
export function onTop<V>(began: V, typed: V, now: V): V {
  if (isSame(began, typed)) return now;
  if (isSame(began, now)) return typed;
  if (isPlain(began) && isPlain(typed) && isPlain(now)) {
    const merged = keysOf(typed, now).map((key) => [key, onTop(began[key], typed[key], now[key])]);
    return Object.fromEntries(merged) as V;
  }
  const areLists = Array.isArray(began) && Array.isArray(typed) && Array.isArray(now);
  if (areLists && [...began, ...now].some(isEntry)) return entriesOnTop(began, typed, now) as V;
  return typed;
}
