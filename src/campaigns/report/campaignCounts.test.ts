/*
 * Checks how the report gets its figures from contacts and sendings, and that a sparse realtime
 * event doesn't wipe them out.
 */
import { expect, test } from "vitest";
import type { Campaign } from "../campaign";
import { campaignCounts, withNews } from "./campaignCounts";

/**
 * Only whether a time is there matters to the counts, not which one it is.
 */
const at = "2026-05-07T12:00:00Z";
/**
 * One invalid number is added each time, so contacts(4) holds five entries of which four may
 * count.
 */
const contacts = (valid: number) => [
  ...Array.from({ length: valid }, () => ({ isWhatsappValid: true })),
  { isWhatsappValid: false },
];

test("deliveries are counted against the confirmed numbers, and confirmations among the deliveries", () => {
  // One sending is delivered and asked for confirmation, one is only asked, and one is neither.
  // That makes 1 delivered, 2 requested and 1 confirmed, and 1 of 4 valid numbers is 25 per cent.
  const shipping = [
    { deliveredAt: at, confirmationRequestedAt: at },
    { deliveredAt: null, confirmationRequestedAt: at },
    { deliveredAt: null, confirmationRequestedAt: null },
  ];
  expect(campaignCounts({ contactList: { name: "A", contacts: contacts(4) }, shipping })).toEqual({
    valid: 4,
    delivered: 1,
    requested: 2,
    confirmed: 1,
    progress: 25,
  });
  // With no valid number, dividing 1 delivery by 0 would give Infinity.
  expect(campaignCounts({ contactList: { name: "A", contacts: contacts(0) }, shipping }).progress).toBe(0);
});

test("an event without the numbers and the sendings leaves the figures as they are", () => {
  const held = {
    id: 1,
    contactList: { name: "A", contacts: contacts(2) },
    shipping: [{ deliveredAt: at, confirmationRequestedAt: null }],
  } as Campaign;
  // The new list has a name but no contacts, and the sendings are null: both must be filled from
  // what was held.
  const news = { id: 1, status: "FINALIZADA", contactList: { name: "B" }, shipping: null } as Campaign;
  const shown = withNews(held, news);
  expect(shown).toMatchObject({ status: "FINALIZADA", contactList: { name: "B" } });
  expect(campaignCounts(shown)).toMatchObject({ valid: 2, delivered: 1 });
});
