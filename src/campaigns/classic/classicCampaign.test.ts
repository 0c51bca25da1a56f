/*
 * Checks what campaignLock allows for each status, against a fixed noon in UTC so that the result
 * depends neither on the clock nor on the time zone. The two-hour limit is tested on both sides:
 * 14:00 is still open, 13:59 is not.
 */
import { expect, test } from "vitest";
import { campaignLock } from "./classicCampaign";

const now = Date.parse("2026-05-07T12:00:00Z");
const all = { editable: true, messages: true };
const none = { editable: false, messages: false };

test.each([
  ["INATIVA", null, all],
  ["PROGRAMADA", "2026-05-07T14:00:00Z", all],
  ["PROGRAMADA", "2026-05-07T13:59:00Z", none],
  ["PROGRAMADA", "2026-05-06T12:00:00Z", none],
  ["PROGRAMADA", null, none],
  ["EM_ANDAMENTO", null, none],
  ["CANCELADA", null, { editable: false, messages: true }],
  ["FINALIZADA", "2026-05-09T12:00:00Z", none],
] as const)("at noon a campaign that is %s for %s can be changed so: %o", (status, scheduledAt, lock) => {
  expect(campaignLock({ status, scheduledAt }, now)).toEqual(lock);
});
