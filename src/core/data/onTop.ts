import { type Fields, isPlain, isSame, keysOf } from "./isSame";
import { identity } from "./records";

type Entry = { id: number | string };
/** Whether all of `part` stands in `whole`, which may tell more. */
function holds(whole: unknown, part: unknown): boolean {
  if (Array.isArray(whole) && Array.isArray(part)) {
    return whole.length === part.length && part.every((entry, place) => holds(whole[place], entry));
  }
  if (isPlain(whole) && isPlain(part)) return Object.keys(part).every((key) => holds(whole[key], part[key]));
  return Object.is(whole, part);
}

/** What tells the entries of a list apart; an entry without it is known by nobody. */
export type IdOf = (entry: Fields) => unknown;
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
  /** Whether it was a new row of this form, which has got its id since. */
  const wasNewIn = (list: unknown[], entry: unknown) =>
    list.some((row) => idIn(row, idOf) === undefined && holds(entry, row));
  const added = [...present]
    .filter(([id]) => !former.has(id) && !kept.has(id))
    .map(([, entry]) => entry)
    .filter((entry) => wasNewIn(typed, entry) || !wasNewIn(began, entry));
  const edited = typed.flatMap((entry) => {
    const id = idIn(entry, idOf);
    if (!former.has(id)) return id === undefined && added.some((one) => holds(one, entry)) ? [] : [entry];
    return present.has(id) ? [onTop(former.get(id), entry, present.get(id), idOf)] : [];
  });
  const orderOf = (list: typeof kept, other: typeof kept) => [...list.keys()].filter((id) => other.has(id));
  if (!isSame(orderOf(kept, former), orderOf(former, kept))) return [...edited, ...added];
  // Whoever left the order alone takes the colleague's. New rows stay before the one that they were put before.
  const merged = byId([...edited, ...added], idOf);
  const theirs = [...present.keys()]
    .filter((id) => merged.has(id) && (former.has(id) || !kept.has(id)))
    .map((id) => merged.get(id));
  return edited.reduceRight<unknown[]>((rows, entry, place) => {
    if (rows.includes(entry)) return rows;
    const next = rows.indexOf(edited[place + 1]);
    return rows.toSpliced(next < 0 ? rows.findLastIndex((row) => edited.includes(row)) + 1 : next, 0, entry);
  }, theirs);
}

/**
 * What somebody edited, on top of what a record has become meanwhile: `began` is what the form showed first, `typed`
 * what stands in it, `now` what it would begin with by now. What was left alone is as it is now. `idOf` names what tells
 * the entries of its lists apart, where that isn't their `id`.
 */
export function onTop<V>(began: V, typed: V, now: V, idOf = ownId): V {
  if (isSame(began, typed)) return now;
  if (isSame(began, now)) return typed;
  const [former, chosen, present] = [began, typed, now].map((value) => idIn(value, idOf));
  // Whoever chose another thing chose all of it.
  if (chosen !== undefined && chosen !== former && chosen !== present) return typed;
  if (isPlain(began) && isPlain(typed) && isPlain(now)) {
    const merged = keysOf(typed, now).map((key) => [key, onTop(began[key], typed[key], now[key], idOf)]);
    return Object.fromEntries(merged) as V;
  }
  const areLists = Array.isArray(began) && Array.isArray(typed) && Array.isArray(now);
  if (areLists && byId([...began, ...now], idOf).size > 0) return entriesOnTop(began, typed, now, idOf) as V;
  return typed;
}

/** What of `sent` is stored `now` takes the place of what the form had begun with. */
export function baselineOf<V>(base: V, sent: V, now: V, idOf = ownId): V {
  if (holds(now, onTop(base, sent, now, idOf))) return sent;
  if (Array.isArray(base) && Array.isArray(sent) && Array.isArray(now)) {
    const [former, own] = [byId(base, idOf), byId(sent, idOf)];
    // A new row may be stored without all that was sent of it, such as its file.
    const stored = [...byId(now, idOf)].filter(([id]) => own.has(id) && !former.has(id));
    return [...base, ...stored.map(([, entry]) => entry)] as V;
  }
  if (!isPlain(base) || !isPlain(sent) || !isPlain(now)) return base;
  const known = keysOf(base, sent).map((key) => [key, baselineOf(base[key], sent[key], now[key], idOf)]);
  return Object.fromEntries(known) as V;
}

/**
 * Answers what was typed in a form, on top of what its record has become since it `began`. `check` gets what no colleague
 * has changed, to compare with.
 */
export type Merge<V> = (typed: V, now: V, check?: (began: V) => void) => V;

/**
 * `onTop` for a form, which can be saved again. What an earlier save has stored without an answer is the form's own work
 * and no colleague's: it can be taken back, and isn't added twice. A form that stays open once it is saved, and shows
 * what was, makes another one of that.
 */
export function createMerge<V>(began: V, idOf = ownId): Merge<V> {
  let base = began;
  let sent = began;
  return (typed, now, check) => {
    base = baselineOf(base, sent, now, idOf);
    check?.(base);
    sent = typed;
    return onTop(base, typed, now, idOf);
  };
}
