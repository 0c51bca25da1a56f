import { useEffect, useEffectEvent, useState } from "react";
import { backendKey, failureStatus } from "../../core/http/failure";
import { toastError } from "../../core/http/toastError";
import { type HistoryFilters, historyFilters } from "./historyFilters";
import { type HistoryQuestion, historyPageSize, loadHistory } from "./historyService";
import type { TicketHistory } from "./ticketHistory";

interface Options {
  /** The ticket to begin with. */
  refId: number | string;
  /** A closed dialog asks for nothing and drops what is still on its way. */
  open: boolean;
  /** Nothing could be shown at all. */
  onFailed: () => void;
}

export interface ShownHistory {
  history: TicketHistory;
  /** What the shown history answers. */
  filters: HistoryFilters;
  /** The same for everything that answers the same question, however many pages of it are loaded. */
  key: string;
}

/**
 * The history of a ticket as it is asked for: by filters, page by page, and from one of the client's tickets to the
 * next. What is shown stays until the latest question has its answer, and goes on standing when that fails.
 */
export function useTicketHistory({ refId, open, onFailed }: Options) {
  const [asked, setAsked] = useState<HistoryQuestion | null>({
    ticketId: refId,
    filters: historyFilters,
    page: 1,
  });
  const [answered, setAnswered] = useState<{ question: HistoryQuestion; history: TicketHistory }>();

  const fail = useEffectEvent((failure: unknown) => {
    toastError(failure, true, {
      text: (one) =>
        failureStatus(one) === 500 && !backendKey(one) ? "Não foi possível carregar o histórico." : undefined,
    });
    if (answered) setAsked(null);
    else onFailed();
  });
  useEffect(() => {
    if (!asked || !open) return;
    const request = new AbortController();
    loadHistory(asked, request.signal).then(
      (history) => {
        if (request.signal.aborted) return;
        setAnswered({ question: { ...asked, ticketId: history.ticket.id }, history });
        setAsked(null);
      },
      (failure) => {
        if (!request.signal.aborted) fail(failure);
      },
    );
    return () => request.abort();
  }, [asked, open]);

  const current = asked ?? answered?.question;
  const apply = (change: Partial<HistoryFilters>) => {
    if (!current) return;
    // A search only marks what it finds: the reader keeps what is loaded, and the place in it.
    const page = Object.keys(change).every((name) => name === "q") ? current.page : 1;
    setAsked({ ...current, filters: { ...current.filters, ...change }, page });
  };
  const shown: ShownHistory | undefined = answered && {
    history: answered.history,
    filters: answered.question.filters,
    key: JSON.stringify([answered.question.ticketId, answered.question.filters]),
  };
  return {
    shown,
    loading: asked !== null,
    /** What has been asked for last; the controls show it before the answer is there. */
    ticketId: current?.ticketId,
    filters: current?.filters ?? historyFilters,
    apply,
    showTicket: (ticketId: number) => setAsked({ ticketId, filters: historyFilters, page: 1 }),
    showClient: () => apply({ scope: "client", from: "", to: "" }),
    loadMore: () => {
      if (answered && !asked) setAsked({ ...answered.question, page: answered.question.page + 1 });
    },
    loadAll: () => {
      if (!answered || asked) return;
      setAsked({ ...answered.question, page: Math.ceil(answered.history.total / historyPageSize) });
    },
  };
}

export type TicketHistoryView = ReturnType<typeof useTicketHistory>;
