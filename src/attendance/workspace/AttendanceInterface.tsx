/*
 * Puts the whole attendance workspace together: navigation, stages, filters, tabs, panels and
 * dialogs. The place from useWorkspacePlace and the filters decide what is counted and listed; the
 * parts below get these values and report choices back through callbacks such as go and setOpened.
 * A new reload key passes through the hooks and panels after a group sync. The layout decides
 * whether the navigation is a rail on the left or two strips on top, which may be drawn in places
 * of the surrounding shell. One state holds the open dialog, so opening one replaces another.
 */
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { createPortal } from "react-dom";
import { useLocation, useNavigate } from "react-router";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { BoardMetricsStrip } from "../board/BoardMetricsStrip";
import { isBoardMode } from "../board/boardMode";
import { useAttendanceInterface } from "../interface/AttendanceInterfaceContext";
import type { Ticket } from "../tickets/ticket";
import styles from "./AttendanceInterface.module.css";
import { AttendanceRail } from "./AttendanceRail";
import { AttendanceTopBar } from "./AttendanceTopBar";
import { ConversationTabs } from "./ConversationTabs";
import { conversationTabs, filteredPlace } from "./conversationTab";
import { navigationEntries } from "./navigationEntries";
import { useGroupChoice } from "./useGroupChoice";
import { useGroupSync } from "./useGroupSync";
import { useUnreadCount, useWorkspaceCounts } from "./useWorkspaceCounts";
import { useWorkspaceFilters } from "./useWorkspaceFilters";
import { useWorkspacePlace } from "./useWorkspacePlace";
import { WorkflowPanels } from "./WorkflowPanels";
import { WorkflowStrip } from "./WorkflowStrip";
import { WorkflowTabs } from "./WorkflowTabs";
import { WorkspaceAction } from "./WorkspaceAction";
import { type WorkspaceDialog, WorkspaceDialogs } from "./WorkspaceDialogs";
import { WorkspaceHeader } from "./WorkspaceHeader";
import { WorkspaceOptions } from "./WorkspaceOptions";
import { addressOf } from "./workspacePlace";

interface Props {
  layoutControls?: ReactNode;
  /** The navigation stands on top instead of on the left. */
  horizontal?: boolean;
  /** Where the top bar and the strip of the stages go; null while the place isn't there yet. */
  navigationTarget?: HTMLElement | null;
  workflowTarget?: HTMLElement | null;
}

/** Draws in a place of the shell; without one, where the workspace itself stands. */
function placed(part: ReactNode, target: HTMLElement | null | undefined) {
  // undefined and null mean different things here: without a target the part is drawn in place,
  // while null draws nothing until the element is there. Mixing them up would show the bar in the
  // wrong spot for a moment.
  if (target === undefined) return part;
  return target && createPortal(part, target);
}

function Workspace({ layoutControls, horizontal = false, navigationTarget, workflowTarget }: Props) {
  const { user, getCurrentUserInfo } = useSession();
  const { pathname } = useLocation();
  const navigate = useNavigate();
  const { effectiveLayout } = useAttendanceInterface().state;
  const { place, view, go } = useWorkspacePlace();
  const groups = place.mode === "groups";
  const filters = useWorkspaceFilters();
  const { supervisor, showAll, queueIds } = filters;
  // Its value carries no meaning beyond being a new one; the hooks and panels that receive it take
  // it as the sign to read again.
  const [reloadKey, setReloadKey] = useState(0);
  const [filtersOpen, setFiltersOpen] = useState(false);
  const [opened, setOpened] = useState<WorkspaceDialog | null>(null);

  const groupChoice = useGroupChoice(groups, queueIds, reloadKey);
  const { syncing, sync } = useGroupSync(() => setReloadKey(Date.now()));
  // Shared by both count hooks, so the stages' numbers and the unread number rest on the same mode
  // and queues.
  const criteria = { mode: place.mode, showAll, queueIds };
  const { counts, metrics, setCount } = useWorkspaceCounts(criteria, reloadKey);
  // Groups aren't shown as a board, whatever the layout says.
  const board = !groups && isBoardMode(effectiveLayout, view);
  // The tabs and the unread number both start from this place and not from the raw one, so they
  // speak of the same list.
  const filtered = filteredPlace(place, board, supervisor);
  const unread = useUnreadCount(filtered.key, criteria);

  // An effect event reads the current user without becoming a dependency, which lets the effect
  // below run on mount alone.
  const completeUser = useEffectEvent(() => {
    // A user who already has queues causes no request.
    if (!user.queues) void getCurrentUserInfo({ lately: true });
  });
  useEffect(() => completeUser(), []);

  const tabs = conversationTabs(filtered, supervisor);
  // Groups show their options at all times. On top or in the focused layout the filters wait for
  // the toggle; elsewhere they are open from the start.
  const filtersShown = groups || filtersOpen || !(horizontal || effectiveLayout === "focused");
  const toggleFilters = () => setFiltersOpen((open) => !open);
  // The alerts entry opens a dialog instead of leading to a place, so its active state comes from
  // opened.
  const entries = navigationEntries({
    place,
    counts,
    alertsOpen: opened === "alerts",
    go,
    openAlerts: () => setOpened("alerts"),
  });
  // The top bar draws the alerts apart from the rest, with a mark and a hint of their own; the
  // rail takes all entries together.
  const { alerts, ...places } = entries;
  const actions = { groups, syncing, onSync: sync, onNewTicket: () => setOpened("new-ticket") };

  // Called with a ticket when the dialog ends in one, and without when it is merely closed. The
  // dialog goes away in both cases; a ticket without a uuid has no address to go to.
  const closeDialog = (ticket?: Ticket) => {
    setOpened(null);
    if (!ticket?.uuid) return;
    // Inside the attendance the new address keeps the current place, so the list beside the
    // conversation doesn't change. From elsewhere the ticket's own page opens.
    const attending = pathname.startsWith(paths.attendance);
    navigate(attending ? addressOf(place, ticket.uuid) : paths.tickets(ticket.uuid));
  };

  // Leads from the dialog to the failed conversations, which are a stage of the contacts, so the
  // mode changes even when groups were shown. It is handed on for supervisors alone.
  const showFailures = () => {
    setOpened(null);
    go({ mode: "contacts", key: "erro" });
  };

  // Made once and put into either the strip on top or the head of the content. Choosing a stage
  // keeps the mode and changes just the key.
  const stages = (
    <WorkflowTabs
      place={place}
      counts={counts}
      withIcons={horizontal}
      onChoose={(key) => go({ mode: place.mode, key })}
    />
  );

  return (
    <div className={styles.workspace}>
      {horizontal ? (
        <>
          {placed(
            <AttendanceTopBar
              entries={Object.values(places)}
              alerts={alerts}
              layoutControls={layoutControls}
            />,
            navigationTarget,
          )}
          {placed(
            <WorkflowStrip
              {...actions}
              filtersOpen={filtersOpen}
              filtersOn={filters.narrowed}
              onToggleFilters={toggleFilters}
              onAnalytics={supervisor ? () => setOpened("analytics") : undefined}
            >
              {stages}
            </WorkflowStrip>,
            workflowTarget,
          )}
        </>
      ) : (
        <AttendanceRail entries={Object.values(entries)} layoutControls={layoutControls} />
      )}
      <div className={`${styles.content} ${board ? styles.board : ""}`}>
        <div className={styles.head}>
          <WorkspaceHeader place={place}>{!horizontal && <WorkspaceAction {...actions} />}</WorkspaceHeader>
          {!horizontal && stages}
          <WorkspaceOptions
            groups={groups}
            filters={filters}
            groupChoice={groupChoice}
            filtersShown={filtersShown}
            onToggleFilters={toggleFilters}
          />
        </div>
        {tabs.length > 0 && (
          <ConversationTabs tabs={tabs} active={filters.tab} unread={unread} onChoose={filters.setTab} />
        )}
        {board && (
          <BoardMetricsStrip
            waiting={counts.aguardando}
            open={counts.em_atendimento}
            automation={counts.automatico}
            metrics={metrics}
          />
        )}
        <WorkflowPanels
          place={place}
          board={board}
          filters={filters}
          groupChoice={groupChoice}
          reloadKey={reloadKey}
          counts={counts}
          onCount={setCount}
        />
      </div>
      <WorkspaceDialogs
        opened={opened}
        failures={counts.erro}
        onFailures={supervisor ? showFailures : undefined}
        onClose={closeDialog}
      />
    </div>
  );
}

/** Where agents find, take and choose their conversations. Another person or company starts it anew. */
export function AttendanceInterface(props: Props) {
  // The key joins company and user, as in "3:17". When either changes, React builds the workspace
  // anew, and filters, open dialogs and counts of the former session don't carry over.
  const { user } = useSession();
  return <Workspace key={`${user.companyId}:${user.id}`} {...props} />;
}
