import type { FastifyInstance } from "fastify";
import { handleMedia } from "./forms";
import { announce } from "./realtime";
import { findById, refuse } from "./refusal";
import { type Session, signedIn, within } from "./session";
import type { Company } from "./world/company";
import { nextId } from "./world/ids";
import { plain } from "./world/plain";

interface Options<T extends { id: number }> {
  /** The address, such as "/tags". */
  path: string;
  /** The record's name in ids and events, such as "tag". */
  name: string;
  /** The key of the records in a page, such as "tags". Without one the whole list comes as it is. */
  plural?: string;
  /** Where the company keeps them. */
  of: (company: Company) => T[];
  /** The texts in which a search looks. */
  searched?: (record: T) => (string | null | undefined)[];
  /** What else a list is asked for, such as a category. */
  filtered?: (record: T, query: Record<string, string | undefined>) => boolean;
  /** The order of the list; without one the newest comes first. */
  order?: (a: T, b: T) => number;
  /** Fills what a new record has beside the fields that came. */
  complete?: (record: Partial<T>, session: Session) => Partial<T>;
  /** Makes a new record in the resource's own way, and its event. */
  create?: (sent: Partial<T>, session: Session) => unknown;
  /** What a list tells of a record beside its fields. */
  listed?: (record: T, company: Company) => object;
  /** What else goes with a deleted record. */
  removed?: (record: T, company: Company) => void;
  /** What else an edit changes. */
  edited?: (record: T, company: Company) => void;
  /** What the answer to a deletion says. */
  removedText?: string;
  /** Refuses what may not be saved, by calling `refuse`. */
  validate?: (record: Partial<T>, session: Session, former?: T) => void;
  /** The topic of the events and the names of the record and of a deleted id in them. */
  topic?: string;
  recordKey?: string;
  idKey?: string;
  pageSize?: number;
  /** Records carry one file each, which is kept in this folder of the company, such as "quickMessage/". */
  mediaFolder?: string;
  /** Who may write; everybody signed in by default. */
  mayWrite?: (session: Session) => boolean;
}

export function matches(search: string | undefined, texts: (string | null | undefined)[]): boolean {
  const wanted = plain(search?.trim() ?? "");
  return !wanted || texts.some((text) => text && plain(text).includes(wanted));
}

const collator = new Intl.Collator("pt-BR");

/** The order of names, quick enough for long lists. */
export const byName = (a: { name: string }, b: { name: string }) => collator.compare(a.name, b.name);

/** One page of a list, as every list of the back end answers it. */
export function pageOf<T, Name extends string>(
  name: Name,
  records: T[],
  pageNumber: string | number | undefined,
  size = 20,
) {
  const page = Math.max(1, Number(pageNumber) || 1);
  return {
    [name]: records.slice((page - 1) * size, page * size),
    count: records.length,
    hasMore: records.length > page * size,
  } as { [key in Name]: T[] } & { count: number; hasMore: boolean };
}

/** List, read, create, update and delete, with their events. */
export function collection<T extends { id: number }>(app: FastifyInstance, options: Options<T>): void {
  const { path, name, plural, of, searched, complete, validate, pageSize } = options;
  const { topic = name, recordKey = name, idKey = `${name}Id`, mayWrite = () => true } = options;

  const find = (company: Company, id: string): T => findById(of(company), id);
  const writing = (session: Session) => {
    if (!mayWrite(session)) refuse(403, "ERR_NO_PERMISSION");
    return session;
  };

  app.get<{ Querystring: Record<string, string | undefined> }>(path, async (request) => {
    const { company } = within(signedIn(request), request.query.companyId);
    const { searchParam, pageNumber } = request.query;
    const found = of(company).filter(
      (record) =>
        matches(searchParam, searched?.(record) ?? []) && (options.filtered?.(record, request.query) ?? true),
    );
    if (options.order) found.sort(options.order);
    const tell = (records: T[]) =>
      options.listed
        ? records.map((record) => ({ ...record, ...options.listed?.(record, company) }))
        : records;
    if (!plural) return tell(found);
    const page = pageOf(plural, found, pageNumber, pageSize);
    return { ...page, [plural]: tell(page[plural] ?? []) };
  });

  app.get<{ Params: { id: string } }>(`${path}/:id`, async (request) =>
    find(signedIn(request).company, request.params.id),
  );

  app.post(path, async (request) => {
    const session = writing(signedIn(request));
    const sent = request.body as Partial<T>;
    validate?.(sent, session);
    if (options.create) return options.create(sent, session);
    const record = { ...sent, ...complete?.(sent, session), id: nextId(name) } as T;
    of(session.company).unshift(record);
    announce(session.company, topic, { action: "create", [recordKey]: record });
    return record;
  });

  app.put<{ Params: { id: string } }>(`${path}/:id`, async (request) => {
    const session = writing(signedIn(request));
    const record = find(session.company, request.params.id);
    const sent = request.body as Partial<T>;
    validate?.(sent, session, record);
    Object.assign(record, sent, { id: record.id });
    options.edited?.(record, session.company);
    announce(session.company, topic, { action: "update", [recordKey]: record });
    return record;
  });

  if (options.mediaFolder) {
    handleMedia(app, {
      path,
      folder: options.mediaFolder,
      find: (session, id) => find(writing(session).company, id),
      changed: ({ company }, record) => announce(company, topic, { action: "update", [recordKey]: record }),
    });
  }

  app.delete<{ Params: { id: string } }>(`${path}/:id`, async (request) => {
    const session = writing(signedIn(request));
    const record = find(session.company, request.params.id);
    const records = of(session.company);
    records.splice(records.indexOf(record), 1);
    options.removed?.(record, session.company);
    announce(session.company, topic, { action: "delete", [idKey]: record.id });
    return options.removedText ? { message: options.removedText } : {};
  });
}
