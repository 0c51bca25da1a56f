import { useState } from "react";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { useLoad } from "../../core/data/useLoad";
import { readTickets } from "../tickets/ticketService";
import { type GroupOption, groupOptions } from "./groupOptions";

const none: GroupOption[] = [];

/** All groups, or one that the agent picks. Leaving the groups forgets the choice. */
export function useGroupChoice(active: boolean, queueIds: number[], reloadKey: number) {
  const [scope, setScope] = useState<"all" | "specific">("all");
  const [chosen, setChosen] = useState("");
  if (!active && scope !== "all") {
    setScope("all");
    setChosen("");
  }

  const queues = JSON.stringify(queueIds);
  const reading = useLastAnswer(
    useLoad(active ? `${queues} ${reloadKey}` : null, async (signal) => {
      const query = { pageNumber: 1, status: "all", showAll: "true", queueIds: queues, isGroup: "true" };
      return groupOptions((await readTickets(query, signal)).tickets);
    }),
  );
  const { data: options = none, former, loading } = reading;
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
