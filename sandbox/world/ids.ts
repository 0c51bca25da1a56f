const counters = new Map<string, number>();

/** Ids are numbered by kind across all companies, as in one database. */
export function nextId(kind: string): number {
  const id = (counters.get(kind) ?? 0) + 1;
  counters.set(kind, id);
  return id;
}
