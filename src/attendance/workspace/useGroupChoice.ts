/*
 * Holds the choice between all groups and one, and loads the groups to pick from while active.
 */
import { useState } from "react";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { useLoad } from "../../core/data/useLoad";
import type { Ticket } from "../tickets/ticket";
import { readTickets } from "../tickets/ticketService";
import { type GroupOption, groupOptions } from "./groupOptions";

const none: GroupOption[] = [];

async function readGroupTickets(queueIds: string, signal: AbortSignal): Promise<Ticket[]> {
  const query = { status: "all", showAll: "true", queueIds, isGroup: "true" };
  const found: Ticket[] = [];
  // Pages are read one after another until hasMore is false; an empty page also ends the loop, so
  // it can't run forever.
  for (let pageNumber = 1; ; pageNumber++) {
    const { tickets, hasMore } = await readTickets({ pageNumber, ...query }, signal);
    found.push(...tickets);
    if (!hasMore || tickets.length === 0) return found;
  }
}

/** All groups, or one that the agent picks. Leaving the groups forgets the choice. */
export function useGroupChoice(active: boolean, queueIds: number[], reloadKey: number) {
  const [scope, setScope] = useState<"all" | "specific">("all");
  const [chosen, setChosen] = useState("");
  // Reset during render, so the old choice is never shown; the scope check stops it from
  // repeating.
  if (!active && scope !== "all") {
    setScope("all");
    setChosen("");
  }

  // As text, equal lists give equal load keys: [3, 5] with reloadKey 2 makes "[3,5] 2".
  const queues = JSON.stringify(queueIds);
  const reading = useLastAnswer(
    useLoad(active ? `${queues} ${reloadKey}` : null, async (signal) =>
      groupOptions(await readGroupTickets(queues, signal)),
    ),
  );
  const { data: options = none, former, loading } = reading;
  // A group missing from the options is hidden only once a current answer is there, not while
  // loading.
  const mayStand = former || loading || options.some(({ value }) => value === chosen);
  return {
    scope,
    setScope: (next: "all" | "specific") => {
      setScope(next);
      if (next === "all") setChosen("");
    },
    group: mayStand ? chosen : "",
    setGroup: setChosen,
    options,
    reading,
  };
}

export type GroupChoice = ReturnType<typeof useGroupChoice>;
