import { useState } from "react";
import { useLocation, useNavigate, useParams } from "react-router";
import { paths } from "../core/routes/paths";
import { sectionFromSlug, sectionSlugs, type WorkspaceSection } from "./sections";

/** What an entry of the browser's history remembers beside its address. */
export interface AttendanceEntry {
  /** A phone showed the day's start page. */
  home?: boolean;
  /** The list from which the conversation was opened. */
  openedFrom?: string;
}

/** The section that the address names; where it names none, the one before, and at first `start`. */
export function useWorkspaceSection(start: WorkspaceSection) {
  const { view, ticketId } = useParams();
  const { pathname, state } = useLocation();
  const entry = state as AttendanceEntry | null;
  const navigate = useNavigate();
  const [held, setHeld] = useState(start);
  const section = view ? sectionFromSlug(view) : held;
  if (section !== held) setHeld(section);
  const listView = view ?? sectionSlugs[section];
  return {
    section,
    ticketId,
    /** The list to which the open conversation belongs. */
    listView,
    goTo: (next: WorkspaceSection) => {
      const address = paths.attendanceView(sectionSlugs[next]);
      setHeld(next);
      // The list that is there already is no further step for the way back.
      const replace = address === pathname && !entry?.home;
      navigate(address, { replace, state: { home: false } satisfies AttendanceEntry });
    },
    /** From a phone's conversation to its list. The way back then doesn't open the conversation again. */
    leaveConversation: () => {
      const list = paths.attendanceView(listView);
      if (entry?.openedFrom === list) navigate(-1);
      else navigate(list, { replace: true, state: { home: false } satisfies AttendanceEntry });
    },
  };
}
