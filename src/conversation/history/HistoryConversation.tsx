/*
 * Puts together the filters, the search hits, the scrolling timeline and a footer with counts.
 * Rows and counts come from `shown`, a history with the filters it belongs to, while `view` tells
 * what is asked for now; when the two differ, the old rows stay and are marked as former. The
 * scroller's ref is shared by `useHistoryPlace` and `useSearchHits`, and the latter supplies both
 * the active hit for the timeline and the step to another one for `SearchHits`.
 */
import CircularProgress from "@mui/material/CircularProgress";
import LinearProgress from "@mui/material/LinearProgress";
import { useRef } from "react";
import { formatDayMonth } from "../../core/format/dates";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { formerRows } from "../../core/kit/show/formerRows";
import { ConversationFilters } from "./ConversationFilters";
import styles from "./HistoryConversation.module.css";
import { HistoryTimeline } from "./HistoryTimeline";
import { SearchHits } from "./SearchHits";
import { useHistoryPlace } from "./useHistoryPlace";
import { useSearchHits } from "./useSearchHits";
import type { ShownHistory, TicketHistoryView } from "./useTicketHistory";

interface Props {
  view: TicketHistoryView;
  shown: ShownHistory;
  /** The search text as it stands in the field; it counts once it is applied. */
  typed: string;
  onType: (text: string) => void;
  canListen: boolean;
}

/**
 * Gives nothing without a start, a single day when the end is missing or equal to the start, and
 * otherwise both ends.
 */
function periodOf({ from, to }: ShownHistory["filters"]): string {
  if (!from) return "";
  return ` · ${formatDayMonth(from)}${to && to !== from ? ` a ${formatDayMonth(to)}` : ""}`;
}

export function HistoryConversation({ view, shown, typed, onType, canListen }: Props) {
  const { history, filters } = shown;
  const { ticket, items = [] } = history;
  const scroller = useRef<HTMLElement>(null);
  // A search marks what it finds within the same conversation; everything else shows another one.
  const conversation = JSON.stringify([ticket.id, { ...filters, q: "" }]);
  // True while the rows belong to another ticket or to other filters than those asked for. The
  // search is blanked on both sides, so a new search alone leaves it false. The comparison is one
  // of text, so the order of the properties counts as well.
  const former = JSON.stringify([view.ticketId, { ...view.filters, q: "" }]) !== conversation;
  // `conversation` is also the key of the section: another conversation gets a new element, while
  // a search or further items keep the present one and its scroll position.
  useHistoryPlace(scroller, conversation, items);
  const hits = useSearchHits({ scroller, shown, loadAll: view.loadAll });

  return (
    <>
      <ConversationFilters view={view} days={history.days ?? []} typed={typed} onType={onType} />
      {filters.q && (
        <SearchHits
          search={filters.q}
          count={history.matches?.length ?? 0}
          onMove={hits.move}
          onClear={() => {
            // The typed text and the applied search are held apart, so each has to be emptied.
            onType("");
            view.apply({ q: "" });
          }}
        />
      )}
      <div className={styles.area}>
        {view.loading && items.length > 0 && <LinearProgress className={styles.progress} aria-hidden />}
        <section
          key={conversation}
          ref={scroller}
          className={styles.scroller}
          aria-label="Conversa do atendimento"
          aria-busy={view.loading}
          // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls what has the focus
          tabIndex={0}
        >
          {items.length > 0 ? (
            <div {...formerRows(former)}>
              <HistoryTimeline
                items={items}
                contactName={ticket.contactName}
                ticketId={ticket.id}
                matches={history.matches}
                active={hits.active}
                canListen={canListen}
              />
            </div>
          ) : (
            <div className={styles.state}>
              {view.loading ? (
                <CircularProgress size={28} aria-label="Carregando conversa" />
              ) : (
                "Nada neste período ou filtro."
              )}
            </div>
          )}
        </section>
      </div>
      <footer className={styles.footer}>
        <span>
          Exibindo {history.shown} de {history.total}
          {periodOf(filters)}
        </span>
        {history.hasMore && (
          <ButtonWithSpinner size="small" loading={view.loading} onClick={view.loadMore}>
            Carregar mais mensagens
          </ButtonWithSpinner>
        )}
      </footer>
    </>
  );
}
