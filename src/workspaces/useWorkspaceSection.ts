import { useEffect, useRef } from "react";
import { useLocation, useNavigate, useParams } from "react-router";
import { stepBack } from "../core/browser/wayBack";
import { paths } from "../core/routes/paths";
import type { SidePanels } from "./pane/useSidePanels";
import { sectionFromSlug, sectionSlugs, type WorkspaceSection } from "./sections";

/** What an entry of the browser's history remembers beside its address. */
export interface AttendanceEntry {
  /** A phone showed the day's start page. */
  home?: boolean;
  /** The list from which the conversation was opened. */
  openedFrom?: string;
  /** What lay over a phone's conversation, on an entry of its own. */
  cover?: SidePanels;
}

/** The section that the address names; where it names none, `start`, so that the way back finds it there again. */
export function useWorkspaceSection(start: WorkspaceSection) {
  const { view, ticketId } = useParams();
  const { pathname, key, state } = useLocation();
  const entry = state as AttendanceEntry | null;
  const navigate = useNavigate();
  const section = view ? sectionFromSlug(view) : start;
  const listView = view ?? sectionSlugs[section];
  /** The browser takes its time to go back, and a second step would lead further. */
  const leaving = useRef(false);
  useEffect(() => {
    leaving.current = false;
  }, [key]);
  return {
    section,
    ticketId,
    /** The list to which the open conversation belongs. */
    listView,
    goTo: (next: WorkspaceSection) => {
      const address = paths.attendanceView(sectionSlugs[next]);
      // The list that is there already is no further step for the way back.
      const replace = address === pathname && !entry?.home;
      navigate(address, { replace, state: { home: false } satisfies AttendanceEntry });
    },
    /** From a phone's conversation to its list. The way back then doesn't open the conversation again. */
    leaveConversation: () => {
      if (leaving.current) return;
      leaving.current = true;
      const list = paths.attendanceView(listView);
      // An address without a view shows the same list.
      const begunThere = [list, paths.attendance].includes(entry?.openedFrom ?? "");
      if (begunThere) stepBack(entry?.cover ? 2 : 1);
      else navigate(list, { replace: true, state: { home: false } satisfies AttendanceEntry });
    },
  };
}
