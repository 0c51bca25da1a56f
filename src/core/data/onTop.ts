import { identity } from "./records";

type Entry = { id: number | string };
type Fields = Record<string, unknown>;

const isPlain = (value: unknown): value is Fields =>
  typeof value === "object" && value !== null && Object.getPrototypeOf(value) === Object.prototype;

const keysOf = (...all: Fields[]) => [...new Set(all.flatMap(Object.keys))];

/** Whether two values hold the same. Files, dates and the like do only when they are one. */
export function isSame(one: unknown, other: unknown): boolean {
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((entry, place) => isSame(entry, other[place]));
  }
  if (isPlain(one) && isPlain(other)) return keysOf(one, other).every((key) => isSame(one[key], other[key]));
  return Object.is(one, other);
}

/** What tells the entries of a list apart; an entry without it is known by nobody. */
type IdOf = (entry: Fields) => unknown;
const ownId: IdOf = ({ id }) => id;

const idIn = (value: unknown, idOf: IdOf): Entry["id"] | undefined => {
  const id = isPlain(value) && idOf(value);
  return id ? identity({ id } as Entry) : undefined;
};
const byId = (list: unknown[], idOf: IdOf) =>
  new Map(list.map((entry) => [idIn(entry, idOf), entry] as const).filter(([id]) => id !== undefined));

/** Rows that somebody else has added stay, and those that somebody else has removed don't come back. */
function entriesOnTop(began: unknown[], typed: unknown[], now: unknown[], idOf: IdOf): unknown[] {
  const [former, present, kept] = [byId(began, idOf), byId(now, idOf), byId(typed, idOf)];
  const edited = typed.flatMap((entry) => {
    const id = idIn(entry, idOf);
    if (!former.has(id)) return [entry];
    return present.has(id) ? [onTop(former.get(id), entry, present.get(id), idOf)] : [];
  });
  const added = [...present].filter(([id]) => !former.has(id) && !kept.has(id));
  return [...edited, ...added.map(([, entry]) => entry)];
}

/**
 * What somebody edited, on top of what a record has become meanwhile: `began` is what the form showed first, `typed`
 * what stands in it, `now` what it would begin with by now. What was left alone is as it is now. `idOf` names what tells
 * the entries of its lists apart, where that isn't their `id`.
 */
export function onTop<V>(began: V, typed: V, now: V, idOf = ownId): V {
  if (isSame(began, typed)) return now;
  if (isSame(began, now)) return typed;
  if (isPlain(began) && isPlain(typed) && isPlain(now)) {
    const merged = keysOf(typed, now).map((key) => [key, onTop(began[key], typed[key], now[key], idOf)]);
    return Object.fromEntries(merged) as V;
  }
  const areLists = Array.isArray(began) && Array.isArray(typed) && Array.isArray(now);
  if (areLists && byId([...began, ...now], idOf).size > 0) return entriesOnTop(began, typed, now, idOf) as V;
  return typed;
}
