/*
 * Checks which text wins when several facts hold: a run under way comes before a failure, and a
 * failure before a known time.
 */
import { expect, test } from "vitest";
import { erpSyncState } from "./erpSyncState";

test.each([
  [{ status: "failed", busy: true, known: true }, "⚠ Atualizando"],
  [{ status: "running", known: false }, "⚠ Atualizando"],
  [{ status: "failed", known: true }, "⚠ Falha"],
  [{ status: "done", known: true }, "● Sincronizado"],
  [{ status: null, known: false }, "○ Nunca sincronizado"],
])("%o reads %s", (facts, text) => {
  expect(erpSyncState(facts).text).toBe(text);
});
