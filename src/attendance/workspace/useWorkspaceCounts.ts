/*
 * Holds the panel totals in state, refreshed by a poll and corrected through setCount by lists
 * that have loaded. In contacts mode an effect passes three stage totals on to a shared store. A
 * second hook polls the unread total of a single panel on its own.
 */
import { useEffect, useState } from "react";
import { usePoll } from "../../core/data/usePoll";
import { type BoardMetrics, readBoardMetrics } from "../board/board";
import { useAttendanceInterface } from "../interface/AttendanceInterfaceContext";
import { publishAttendanceCounts } from "./attendanceCountsStore";
import type { PanelKey } from "./workflow";
import { type CountCriteria, readCounts, readUnreadCount, type WorkspaceCounts } from "./workspaceCounts";

const pollEvery = 15_000;
const nothingKnown: WorkspaceCounts = {};

/** The numbers beside the views, kept current; for the board also its indicators. */
export function useWorkspaceCounts(criteria: CountCriteria, reloadKey: number) {
  const { effectiveLayout } = useAttendanceInterface().state;
  const { mode, queueIds } = criteria;
  const [counts, setCounts] = useState(nothingKnown);
  const [metrics, setMetrics] = useState<BoardMetrics | null>(null);

  const [countedMode, setCountedMode] = useState(mode);
  // Reset during render rather than in an effect: React renders again before effects run, so
  // totals of groups aren't published as those of contacts.
  if (countedMode !== mode) {
    setCountedMode(mode);
    setCounts(nothingKnown);
  }
  useEffect(() => {
    const { em_atendimento: open, aguardando: pending, automatico: automation } = counts;
    // A total of 0 is known; only undefined holds the publishing back.
    const known = [open, pending, automation].every((count) => count !== undefined);
    if (mode === "contacts" && known) publishAttendanceCounts({ open, pending, automation });
  }, [mode, counts]);

  usePoll(
    JSON.stringify([criteria, reloadKey, effectiveLayout]),
    async (signal) => {
      const found = await readCounts(criteria).catch(() => null);
      if (signal.aborted) return;
      // One failed panel fails readCounts as a whole, so all numbers go, not just that panel's.
      setCounts(found ?? nothingKnown);
      if (!found) return publishAttendanceCounts();
      const measured =
        effectiveLayout === "kanban" ? await readBoardMetrics(queueIds, signal).catch(() => null) : null;
      if (!signal.aborted) setMetrics(measured);
    },
    pollEvery,
  );

  /** A list that has just loaded knows its own total better. */
  const setCount = (panel: PanelKey, count: number) =>
    setCounts((held) => (held[panel] === count ? held : { ...held, [panel]: count }));
  return { counts, metrics, setCount };
}

/** How many conversations of the shown stage hold unread messages; null while nobody knows. */
export function useUnreadCount(panel: PanelKey, criteria: CountCriteria): number | null {
  const counted =
    criteria.mode === "contacts" && ["em_atendimento", "aguardando", "automatico"].includes(panel);
  const key = counted ? JSON.stringify([panel, criteria]) : null;
  const { data, error } = usePoll(key, () => readUnreadCount(panel, criteria), pollEvery);
  // After a failed poll an earlier number would mislead, so the error wins. A count of 0 stays 0.
  return error ? null : (data ?? null);
}
