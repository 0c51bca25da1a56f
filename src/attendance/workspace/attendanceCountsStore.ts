/*
 * Keeps one set of counts for the whole page, outside React, so that plain code can publish, read
 * or follow it and components can use the hook.
 */
import { useStore } from "zustand";
import { createStore } from "zustand/vanilla";

interface AttendanceCounts {
  open: number;
  pending: number;
  automation: number;
}

/** How many conversations each working view holds; null while nobody knows. */
export const attendanceCountsStore = createStore<AttendanceCounts | null>(() => null);

/**
 * Missing or unreadable numbers become 0, while "7" becomes 7.
 */
const whole = (value: unknown) => Number(value) || 0;

export function publishAttendanceCounts(
  counts?: { [Name in keyof AttendanceCounts]?: unknown } | null,
): void {
  // Without counts the state returns to null, which is different from three zeros.
  const next = counts
    ? { open: whole(counts.open), pending: whole(counts.pending), automation: whole(counts.automation) }
    : null;
  attendanceCountsStore.setState(next, true);
}

export const currentAttendanceCounts = (): AttendanceCounts | null => attendanceCountsStore.getState();

export const subscribeAttendanceCounts = (
  listener: (counts: AttendanceCounts | null) => void,
): (() => void) => attendanceCountsStore.subscribe(listener);

export const useAttendanceCounts = (): AttendanceCounts | null => useStore(attendanceCountsStore);
