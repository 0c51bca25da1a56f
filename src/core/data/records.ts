import { isNotFound } from "../http/failure";

const gone = "Este registro não existe mais.";

interface Identified {
  id: number | string;
}

/** The number behind an id; anything but a positive whole number, or a text holding one, is no id. */
export function numericId(id: unknown): number | undefined {
  const number = typeof id === "string" && id.trim() ? Number(id) : id;
  return typeof number === "number" && Number.isSafeInteger(number) && number > 0 ? number : undefined;
}

export const sameId = (one: unknown, other: unknown): boolean =>
  numericId(one) !== undefined && numericId(one) === numericId(other);

/** A list that was answered; whatever else comes holds nothing. */
export const asList = <T>(answer: T[] | null | undefined): T[] => (Array.isArray(answer) ? answer : []);

/** The records of an answer. What has no id can't be told from others, and would break the list that holds it. */
export const identified = <T extends Identified>(records: T[] | null | undefined): T[] =>
  asList(records).filter((record) => record?.id !== undefined && record.id !== null);

/** A test for `filter` that a record passes when it can't be read: its row then says so, and the list goes on. */
export const orUnreadable =
  <T>(test: (record: T) => boolean) =>
  (record: T): boolean => {
    try {
      return test(record);
    } catch {
      return true;
    }
  };

/** What tells records apart: numbers however they are written, other ids as they are. */
export const identity = (record: Identified): number | string => numericId(record.id) ?? record.id;

/** Says in words of a record that is looked for in vain that it is gone. */
export function tellGone(failure: unknown): never {
  throw isNotFound(failure) ? new Error(gone) : failure;
}

/** One record of a list, for those that can only be read with their list. */
export async function recordIn<T extends Identified>(list: Promise<T[]>, id: T["id"]): Promise<T> {
  const record = (await list).find((one) => identity(one) === identity({ id }));
  if (!record) throw new Error(gone);
  return record;
}

/** A page joins the list: known records are replaced where they stand, new ones follow at the end. */
export function mergePage<T extends Identified>(list: T[], page: T[]): T[] {
  const places = new Map(list.map((record, place) => [identity(record), place]));
  const merged = [...list];
  for (const record of page) {
    const place = places.get(identity(record));
    if (place === undefined) places.set(identity(record), merged.push(record) - 1);
    else merged[place] = record;
  }
  return merged;
}

/**
 * One record arrives: it takes the place of its former self, or comes first. What it doesn't tell stays known, as
 * events carry less than lists do.
 */
export function putRecord<T extends Identified>(list: T[], record: T): T[] {
  const place = list.findIndex((held) => sameId(held.id, record.id));
  return place < 0 ? [record, ...list] : list.with(place, { ...list[place], ...record });
}

export function dropRecord<T extends Identified>(list: T[], id: unknown): T[] {
  return list.some((held) => sameId(held.id, id)) ? list.filter((held) => !sameId(held.id, id)) : list;
}
