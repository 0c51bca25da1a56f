/*
 * Runs the way from a stored deal to the form and back to the payload under four time zones of
 * Brazil, since the form shows local time and the back end gets UTC.
 */
import { expect, test, vi } from "vitest";
import { dueDay } from "../tasks/task";
import { dealPayload, dealValues } from "./crmDeal";

test.each([
  ["America/Noronha", "21:30"],
  ["America/Sao_Paulo", "20:30"],
  ["America/Manaus", "19:30"],
  ["America/Rio_Branco", "18:30"],
])("in %s an appointment keeps its hour, and an edit everything that was read", (zone, hour) => {
  // Has to come before dealValues, which converts to local time: 23:30 UTC is 21:30 in Noronha,
  // two hours behind.
  vi.stubEnv("TZ", zone);
  const deal = { id: 7, nextActionAt: "2026-12-23T23:30:00.000Z", value: "99.90", meta: { kind: "x" } };
  const values = dealValues(deal, undefined);
  expect(values).toMatchObject({ nextActionAt: `2026-12-23T${hour}`, value: 99.9 });
  // The local hour must turn back into the same UTC moment, and meta, which the form doesn't know,
  // must survive the edit.
  expect(dealPayload(values, deal)).toMatchObject({ ...deal, value: 99.9 });
  expect(dealPayload({ ...values, value: null, nextActionAt: "" })).toMatchObject({
    value: 0,
    nextActionAt: "",
  });
  // A task's day is the same everywhere.
  expect(dueDay({ dueDate: "2026-12-23T00:00:00.000Z" })).toBe("2026-12-23");
  vi.unstubAllEnvs();
});
