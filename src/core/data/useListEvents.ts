import { useRealtime } from "../realtime/useRealtime";
import { numericId } from "./records";
import type { PagedListState } from "./usePagedList";

interface Names {
  /** Where an event holds the record; "record" unless told otherwise. */
  record?: string;
  /** Where it holds the id of a deleted one; "id" unless told otherwise. */
  id?: string;
}

/** Keeps a list up with what others create, change and delete: the back end tells it on the list's topic. */
export function useListEvents<T extends { id: number | string }>(
  list: Pick<PagedListState<T>, "put" | "drop">,
  topic: string,
  { record = "record", id = "id" }: Names = {},
): void {
  useRealtime(topic, (event: { action?: string } & Record<string, unknown>) => {
    if (event.action === "delete") list.drop(event[id]);
    if (event.action !== "create" && event.action !== "update") return;
    const arrived = event[record] as T | undefined;
    if (arrived && numericId(arrived.id)) list.put(arrived);
  });
}
