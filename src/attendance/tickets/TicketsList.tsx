import { type CSSProperties, useEffect, useEffectEvent } from "react";
import { orUnreadable } from "../../core/data/records";
import { t } from "../../core/i18n/t";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { useSession } from "../../core/session/AuthContext";
import { useRarePreferences } from "../notifications/rarePreferences";
import type { ListSelection } from "./listQuery";
import { showsInTab } from "./showsInTab";
import { TicketRowActions } from "./TicketRowActions";
import { TicketRows } from "./TicketRows";
import styles from "./TicketsList.module.css";
import { TicketsListSkeleton } from "./TicketsListSkeleton";
import { noTicketsFilter, type TicketsFilter } from "./ticketsFilterStore";
import { withRead } from "./ticketsListReducer";
import { useReadKey } from "./useReadKey";
import { useTicketsList } from "./useTicketsList";

interface Props extends ListSelection {
  /** The view in which a row opens its conversation. */
  workflowRoute?: string;
  /** The order and the filters, where the agent sees which ones are on. */
  filter?: TicketsFilter;
  externalReloadKey?: string | number;
  /** Called with the number of conversations on all pages. */
  updateCount?: (count: number) => void;
  emptyTitle?: string;
  emptyMessage?: string;
  /** Shows nothing and asks nothing. */
  skip?: boolean;
  style?: CSSProperties;
}

/** A live list of conversations. */
export function TicketsList({
  workflowRoute,
  filter = noTicketsFilter,
  externalReloadKey = 0,
  updateCount,
  emptyTitle,
  emptyMessage,
  skip = false,
  style,
  ...selection
}: Props) {
  const { user } = useSession();
  const { favorites } = useRarePreferences();
  const { list, key, tickets, count, loading, failed, hasMore, answered, stale } = useTicketsList(selection, {
    filter,
    skip,
    reloadKey: externalReloadKey,
  });
  const shown = withRead(tickets, useReadKey()).filter(
    orUnreadable((ticket) => showsInTab(ticket, selection, user, favorites)),
  );

  // A list that is there as a whole knows its number before the back end is asked again. Before the first
  // answer nobody does, and the number that stands elsewhere stays.
  const total = hasMore ? count : shown.length;
  const known = skip || answered;
  const report = useEffectEvent((number: number) => updateCount?.(number));
  useEffect(() => {
    if (known) report(skip ? 0 : total);
  }, [known, skip, total]);

  const empty = skip || (answered && !loading && !failed && !hasMore && shown.length === 0);
  return (
    <div className={styles.list} style={style}>
      {stale && (
        <StaleNotice
          of={{ data: tickets, error: stale, reload: list.refresh }}
          text="A lista não pôde ser atualizada."
        />
      )}
      <TicketRowActions>
        {empty ? (
          <EmptyState
            title={emptyTitle ?? t("ticketsList.noTicketsTitle")}
            text={emptyMessage ?? t("ticketsList.noTicketsMessage")}
          />
        ) : (
          <TicketRows
            key={key}
            tickets={shown}
            workflowRoute={workflowRoute}
            wantsMore={hasMore && !loading && !failed}
            onReach={list.reachTo}
            onMore={list.loadMore}
          >
            {loading && <TicketsListSkeleton />}
            {failed && <LoadFailure onRetry={list.loadMore} />}
          </TicketRows>
        )}
      </TicketRowActions>
    </div>
  );
}
