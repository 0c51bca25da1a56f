/*
 * Asks the back end for the history of one ticket, sending the page, a fixed page size and the
 * filters in use.
 */
import { api, body } from "../../core/http/api";
import type { HistoryFilters } from "./historyFilters";
import type { TicketHistory } from "./ticketHistory";

export const historyPageSize = 150;

export interface HistoryQuestion {
  /** An id, or the `uuid` of an address. */
  ticketId: number | string;
  filters: HistoryFilters;
  page: number;
}

export function loadHistory(
  { ticketId, filters, page }: HistoryQuestion,
  signal: AbortSignal,
): Promise<TicketHistory> {
  // Empty filters are left out: with only q set to "luz", the query holds page, pageSize and q.
  const set = Object.entries(filters).filter(([, value]) => value);
  return api
    .get<TicketHistory>(`/finished-tickets/${encodeURIComponent(ticketId)}/history`, {
      params: { page, pageSize: historyPageSize, ...Object.fromEntries(set) },
      signal,
    })
    .then(body);
}
