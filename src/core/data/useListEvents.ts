import type { RealtimeEvents } from "../realtime/realtimeEvents";
import { useRealtime } from "../realtime/useRealtime";
import { numericId } from "./records";
import type { PagedListState } from "./usePagedList";

type NameIn<Event> = Event extends object ? keyof Event & string : never;

interface Names<Event> {
  /** Where an event holds the record; "record" unless told otherwise. */
  record?: NameIn<Event>;
  /** Where it holds the id of a deleted one; "id" unless told otherwise. */
  id?: NameIn<Event>;
}

/** Keeps a list up with what others create, change and delete: the back end tells it on the list's topic. */
export function useListEvents<T extends { id: number | string }, Topic extends keyof RealtimeEvents>(
  list: Pick<PagedListState<T>, "put" | "drop">,
  topic: Topic,
  names: Names<RealtimeEvents[Topic]> = {},
): void {
  const { record = "record", id = "id" }: { record?: string; id?: string } = names;
  useRealtime(topic, (told) => {
    const event = told as { action?: string } & Record<string, unknown>;
    if (event.action === "delete") list.drop(event[id]);
    if (event.action !== "create" && event.action !== "update") return;
    const arrived = event[record] as T | undefined;
    if (arrived && numericId(arrived.id)) list.put(arrived);
  });
}
