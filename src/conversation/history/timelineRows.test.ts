/*
 * Checks how items are grouped under headings and days, and what the small formatters give for
 * edge values. A helper turns short text lines into items, reading their times at a fixed offset
 * from UTC, so the expected days do not depend on the time zone of the machine that runs the
 * tests.
 */
import { expect, test } from "vitest";
import {
  formatCallDuration,
  formatHistoryDateTime,
  formatHistoryTime,
  historyDayKey,
  historyInitials,
} from "./historyFormats";
import { formatAttendanceDuration } from "./historySummaryRows";
import type { TicketHistoryItem } from "./ticketHistory";
import { ticketOfItem, timelineRows } from "./timelineRows";

/** "agent Ana 10:01:30" at that time of a day in Bahia, which is three hours behind UTC. */
function itemsOf(lines: string[]): TicketHistoryItem[] {
  return lines.map((line, id) => {
    // Two spaces in a row leave the author empty, as in "customer  10:00:00".
    const [kind, author, time = ""] = line.split(" ");
    // A time without a "T" falls on 2024-05-05; one with it brings its own day.
    const [date, hour] = time.includes("T") ? time.split("T") : ["2024-05-05", time];
    return { id, kind, author, at: new Date(`${date}T${hour}-03:00`).toISOString() } as TicketHistoryItem;
  });
}

// In the first case the last message comes exactly 120 seconds after the one before it. The gap
// has to be smaller than that, so it gets a heading again.
test.each([
  [
    "a run of one author's, each soon after the former",
    ["agent Ana 10:00:00", "agent Ana 10:01:30", "agent Ana 10:03:00", "agent Ana 10:05:00"],
    "H--H",
  ],
  ["another author", ["agent Ana 10:00:00", "agent Bia 10:00:10"], "HH"],
  ["another kind", ["agent  10:00:00", "automation  10:00:01"], "HH"],
  ["an event in between", ["customer  10:00:00", "event  10:00:20", "customer  10:01:00"], "HHH"],
  ["a new day", ["customer  2024-05-05T23:59:30", "customer  2024-05-06T00:00:10"], "HH"],
])("messages stand under one heading: %s", (_case, lines, headings) => {
  const rows = timelineRows(itemsOf(lines));
  expect(rows.map(({ continues }) => (continues ? "-" : "H")).join("")).toBe(headings);
});

test("days begin at midnight in Bahia, wherever the reader is", () => {
  const rows = timelineRows(
    itemsOf(["customer  2024-05-05T23:59:30", "event  2024-05-06T00:00:10", "call  2024-05-06T23:59:00"]),
  );
  // The third item shares its day with the second, so it opens none.
  expect(rows.map(({ day }) => day)).toEqual(["2024-05-05", "2024-05-06", undefined]);
  expect(historyDayKey("2024-06-01T02:59:59Z")).toBe("2024-05-31");
  expect(formatHistoryTime("2024-06-01T03:05:00Z")).toBe("00:05");
  expect(formatHistoryDateTime("2024-06-01T02:59:59Z")).toBe("31/05/2024 23:59");
});

test.each([
  [formatHistoryDateTime(null), "—"],
  [formatHistoryDateTime("ontem"), "—"],
  [formatCallDuration(0), "—"],
  [formatCallDuration(75), "01:15"],
  [formatAttendanceDuration(undefined), "—"],
  [formatAttendanceDuration(0), "0 min"],
  [formatAttendanceDuration(59), "59 min"],
  [formatAttendanceDuration(60), "1h 0min"],
  [historyInitials("  ana  maria souza"), "AM"],
  [historyInitials(""), "?"],
  [ticketOfItem("812-33-1", 5), "812"],
  [ticketOfItem(33, 5), 5],
])("%s", (written, expected) => expect(written).toBe(expected));
