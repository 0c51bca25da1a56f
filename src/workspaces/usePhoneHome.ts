import { useEffect, useState } from "react";
import { useLocation, useNavigate, useParams } from "react-router";
import { sectionSlugs } from "./sections";
import type { AttendanceEntry } from "./useWorkspaceSection";

/**
 * Whether a phone shows the day's start page in place of a list. Both have the same address, so that the entries of
 * the browser's history remember it, and the way back leads to what was there.
 */
export function usePhoneHome(mobile: boolean) {
  const { view, ticketId } = useParams();
  const { pathname, search, key, state } = useLocation();
  const navigate = useNavigate();
  const [firstKey] = useState(key);
  const remembered = (state as AttendanceEntry | null)?.home;
  const begins = key === firstKey && !ticketId && (!view || view === sectionSlugs.open);
  const home = remembered ?? begins;
  const here = pathname + search;
  const forgets = mobile && !ticketId && remembered === undefined;
  useEffect(() => {
    if (forgets) navigate(here, { replace: true, state: { home } satisfies AttendanceEntry });
  }, [forgets, here, home, navigate]);
  return {
    home,
    goHome: () => {
      if (!home) navigate(here, { state: { home: true } satisfies AttendanceEntry });
    },
  };
}
