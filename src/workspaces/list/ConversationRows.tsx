/*
 * Hands the loaded conversations to TicketRows and chooses what stands below them: a spinner, a
 * failure with a retry, or a text for an empty list. The three exclude each other, with loading
 * going before failure. Paging by itself stops after a failure, and then the retry button calls
 * loadMore.
 */
import CircularProgress from "@mui/material/CircularProgress";
import type { ComponentType } from "react";
import { type RowProps, TicketRows } from "../../attendance/tickets/TicketRows";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { type ListSection, sectionSlugs } from "../sections";
import styles from "./conversationList.module.css";
import type { ConversationList } from "./useConversationList";

interface Props {
  list: ConversationList;
  section: ListSection;
  Row: ComponentType<RowProps>;
  rowHeight: number;
  /** What an empty list says, by what was looked for. */
  texts: { search: string; favorites: string };
}

/** The rows of a list as they scroll, and what stands there without any. */
export function ConversationRows({ list, section, Row, rowHeight, texts }: Props) {
  const { rows, loading, failed, hasMore, debounced, filter } = list;
  // A search goes before the filter: with "ana" typed among the favourites, the text for searches
  // shows.
  const emptyText = () => {
    if (debounced) return texts.search;
    if (filter === "favorites") return texts.favorites;
    return filter === "unread" ? "Nenhuma conversa não lida." : "Nenhuma conversa por aqui.";
  };
  // A new key mounts the rows afresh, so nothing held inside them passes from one list to another.
  return (
    <TicketRows
      key={list.key}
      tickets={rows}
      workflowRoute={sectionSlugs[section]}
      wantsMore={hasMore && !loading && !failed}
      onReach={list.reachTo}
      onMore={list.loadMore}
      Row={Row}
      rowHeight={rowHeight}
    >
      {loading && (
        <div className={styles.loading}>
          <CircularProgress size={24} aria-label="Carregando conversas" />
        </div>
      )}
      {failed && !loading && <LoadFailure onRetry={list.loadMore} />}
      {!loading && !failed && !hasMore && rows.length === 0 && <p className={styles.empty}>{emptyText()}</p>}
    </TicketRows>
  );
}
