/*
 * Arranges the attendance page from the address, the agent's preferences and the width of the
 * window. These settle whether a conversation stands beside the list or in a dialog over the
 * board, and then where the navigation and the layout controls go. The list is mounted in every
 * arrangement and is hidden by a class only, so hiding it does not discard its state.
 */
import useMediaQuery from "@mui/material/useMediaQuery";
import { useState } from "react";
import { useLocation, useParams } from "react-router";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { SkipButton } from "../../core/kit/page/SkipButton";
import { Logo } from "../../core/kit/show/Logo";
import { paths } from "../../core/routes/paths";
import { useBackToList } from "../../core/routes/useBackToList";
import { isBoardMode } from "../board/boardMode";
import { useAttendanceInterface } from "../interface/AttendanceInterfaceContext";
import { NoTicketSelected } from "../side/NoTicketSelected";
import { TicketScreen } from "../ticketScreen/TicketScreen";
import { goToList } from "../tickets/nextStep";
import { AttendanceInterface } from "../workspace/AttendanceInterface";
import styles from "./AttendanceShell.module.css";
import { LayoutControls } from "./LayoutControls";
import { useListFocus } from "./useListFocus";

const BoardTicketDialog = lazyDialog(() =>
  import("./BoardTicketDialog").then((module) => module.BoardTicketDialog),
);

/** The list of conversations with the open one beside it, or the board with the open one over it. */
export function AttendanceShell() {
  const { pathname } = useLocation();
  const { view, ticketId } = useParams();
  const { state, editing } = useAttendanceInterface();
  const { effectiveLayout, preferences } = state;
  // With `noSsr` the first render can use the real width and need not start from false, which
  // would show the narrow arrangement for a moment.
  const wide = useMediaQuery("(min-width:961px)", { noSsr: true });
  useListFocus(ticketId);
  // The two elements are kept in state and not in refs: they exist only after a commit, and
  // setting them renders again so that AttendanceInterface receives them. React sets them back to
  // null when the top navigation goes.
  const [navigationTarget, setNavigationTarget] = useState<HTMLElement | null>(null);
  const [workflowTarget, setWorkflowTarget] = useState<HTMLElement | null>(null);

  const board = isBoardMode(effectiveLayout, view);
  // The preference counts only while a ticket is open; without one, hiding the list would leave
  // nothing to choose from.
  const listHidden = !board && Boolean(ticketId) && preferences.conversationList === "hidden";
  const topNavigation = wide && preferences.navigation !== "sidebar";
  const compact = wide && !listHidden;
  // The controls have one place at a time. The toolbar takes them in a narrow window, and in a
  // wide one with the sidebar when the list is hidden; otherwise they go to AttendanceInterface.
  const toolbar = !topNavigation && !compact;
  const controls = (
    <LayoutControls
      ticketOpen={Boolean(ticketId)}
      compact={compact && !topNavigation}
      generic={topNavigation}
    />
  );
  // Closing the dialog leads back to the kind of address the ticket was opened under, with
  // "em-atendimento" where the attendance address names no view.
  const listAddress = pathname.startsWith(paths.attendance)
    ? paths.attendanceView(view ?? "em-atendimento")
    : paths.tickets();
  const backToBoard = useBackToList(listAddress);

  return (
    <div
      className={styles.shell}
      data-layout={effectiveLayout}
      data-navigation={topNavigation ? "top" : "sidebar"}
    >
      <SkipButton onClick={goToList}>Ir para as conversas</SkipButton>
      {topNavigation && (
        <>
          <div ref={setNavigationTarget} className={styles.navigation} />
          <div ref={setWorkflowTarget} className={styles.workflow} />
        </>
      )}
      {toolbar && (
        <div className={styles.toolbar}>
          <Logo size={30} />
          {controls}
          <div id="attendance-sound-slot" className={styles.slot} />
        </div>
      )}
      <div className={`${styles.body} ${board ? styles.board : ""}`}>
        <div className={`${styles.list} ${listHidden ? styles.hidden : ""}`}>
          <AttendanceInterface
            layoutControls={toolbar ? undefined : controls}
            horizontal={topNavigation}
            navigationTarget={navigationTarget}
            workflowTarget={workflowTarget}
          />
        </div>
        {!board && (
          <section className={styles.conversation} aria-label="Conversa">
            {ticketId ? <TicketScreen ticketKey={ticketId} /> : <NoTicketSelected />}
          </section>
        )}
      </div>
      <BoardTicketDialog
        // It would cover the preferences in which somebody has just chosen the board.
        open={board && Boolean(ticketId) && !editing}
        ticketKey={ticketId}
        onClose={backToBoard}
      />
    </div>
  );
}
