import type { Ticket } from "./ticket";

/** The place of a row that has left while the pointer was among the rows. */
interface EmptyPlace {
  id: number;
  empty: true;
}

export type ShownRow = Ticket | EmptyPlace;

export const isTicketRow = (row: ShownRow): row is Ticket => !("empty" in row);

/**
 * The rows in the order in which somebody is looking at them: what has left keeps its place open, what came
 * to the top waits, and what is read further below joins at the end.
 */
export function holdRows(order: number[], rows: Ticket[]): ShownRow[] {
  const held = new Set(order);
  const now = new Map(rows.map((ticket) => [ticket.id, ticket]));
  const below = rows.slice(rows.findLastIndex(({ id }) => held.has(id)) + 1);
  return [...order.map((id) => now.get(id) ?? { id, empty: true as const }), ...below];
}

/**
 * By how many places the rows in view have moved. Some of them may have gone to the top alone; the others
 * tell how far the list has to follow.
 */
export function movedBy(former: ShownRow[], rows: ShownRow[], first: number, last: number): number {
  const inView = new Map<number, number>();
  for (let place = first; place < Math.min(last, former.length); place++)
    inView.set(former[place]!.id, place);
  let moved = Number.NEGATIVE_INFINITY;
  for (const [place, { id }] of rows.entries()) {
    const before = inView.get(id);
    if (before !== undefined) moved = Math.max(moved, place - before);
  }
  return Number.isFinite(moved) ? moved : 0;
}
