import { useEffect, useRef } from "react";
import type { Reload } from "../../core/data/reload";
import { useLoad } from "../../core/data/useLoad";
import type { Ticket } from "./ticket";
import { readTickets, type TicketsQuery } from "./ticketService";

interface Params extends TicketsQuery {
  /** Changing it asks again; it is never sent. */
  reloadKey?: string | number;
  /** Asks nothing and answers with nothing. */
  skip?: boolean;
  /** Further keys of the query, as a JSON text; they hold over those above. */
  extraParams?: string;
}

interface Answer {
  tickets: Ticket[];
  loading: boolean;
  hasMore: boolean;
  count: number;
  /** Why the latest question found no answer; what is given is older then. */
  error: unknown;
  reload: Reload;
}

const none: Ticket[] = [];

/** One page of conversations. Whoever types or switches quickly sends one request. */
export function useTickets({ reloadKey, skip = false, extraParams, ...query }: Params): Answer {
  const key = skip ? null : JSON.stringify({ ...query, ...JSON.parse(extraParams || "{}") });
  const { data, error, loading, reload } = useLoad(key, (signal) => readTickets(JSON.parse(key!), signal), {
    delay: 500,
  });

  const asked = useRef(reloadKey);
  useEffect(() => {
    if (asked.current === reloadKey) return;
    asked.current = reloadKey;
    reload("background");
  }, [reloadKey, reload]);

  return {
    tickets: data?.tickets ?? none,
    loading,
    hasMore: data?.hasMore ?? false,
    count: error ? 0 : (data?.count ?? 0),
    error,
    reload,
  };
}
