import { shareTickets, type TicketsQuery } from "../attendance/tickets/ticketService";
import type { Loaded } from "../core/data/useLoad";
import { usePoll } from "../core/data/usePoll";

/** How many conversations wait in each section; empty while nobody knows. */
export type SectionCounts = Partial<Record<"open" | "pending" | "automation" | "unread", number>>;

const pollEvery = 15_000;

const queries: Record<keyof SectionCounts, TicketsQuery> = {
  open: { status: "open" },
  pending: { status: "pending" },
  automation: { workflowStatus: "automatico" },
  unread: { status: "active", withUnreadMessages: "true" },
};

async function readSectionCounts(): Promise<SectionCounts> {
  const counted = Object.entries(queries).map(async ([section, query]) => {
    const { count } = await shareTickets({ ...query, isGroup: "false", pageNumber: 1 });
    return [section, count] as const;
  });
  return Object.fromEntries(await Promise.all(counted));
}

const unknown: SectionCounts = {};

/** Why there are no numbers, and how to ask for them again. */
export type Counting = Pick<Loaded<SectionCounts>, "error" | "reload">;

/** The numbers beside the sections. They come together, or not at all. */
export function useSectionCounts(): { counts: SectionCounts; counting: Counting } {
  const { data, error, reload } = usePoll("counts", readSectionCounts, pollEvery);
  return { counts: (!error && data) || unknown, counting: { error, reload } };
}
