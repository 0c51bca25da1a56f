/*
 * Checks the waiting label and the closing message window against a fixed time, so that results
 * don't depend on the clock.
 */
import { expect, test } from "vitest";
import { waitingFor, windowMinutes } from "./ticketIndicators";

const now = Date.parse("2026-03-10T12:00:00Z");
const minutes = (count: number) => new Date(now + count * 60_000).toISOString();

test.each([
  [2, undefined],
  [59, "59m recent"],
  [90, "1h recent"],
  [150, "2h warning"],
  [30 * 60, "1d critical"],
])("a customer who has waited %i minutes", (waited, expected) => {
  const shown = waitingFor({ awaitingReply: true, lastInboundAt: minutes(-waited) }, now);
  expect(shown && `${shown.text} ${shown.tone}`).toBe(expected);
});

// Half minutes round up, 89.5 to 90; 180 lies beyond the two hours shown.
test.each([
  [90, 90],
  [89.5, 90],
  [180, undefined],
  [-1, undefined],
])("a window that ends in %d minutes", (left, shown) => {
  expect(windowMinutes({ sessionExpiresAt: minutes(left) }, now)).toBe(shown);
});
