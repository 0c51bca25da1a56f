/*
 * Checks what the contacts table derives from loaded records: the text for the last interaction
 * and the four counts on the cards.
 */
import { expect, test } from "vitest";
import type { Contact } from "./contact";
import { countContacts, formatLastInteraction } from "./contactsTable";

const contact = (fields: Partial<Contact>): Contact => ({ id: 1, name: "Ana", number: "5511", ...fields });
/**
 * Ids are given in the order of the moments, so the last argument ends up as the last ticket,
 * which is the one that formatLastInteraction reads.
 */
const at = (...moments: string[]) => moments.map((updatedAt, id) => ({ id, updatedAt }));

test("the last interaction is that of the latest conversation", () => {
  expect(formatLastInteraction({ tickets: at("2025-01-02T10:00", "2026-05-07T09:05") })).toBe(
    "07/05/26 09:05",
  );
  expect(formatLastInteraction({ tickets: [] })).toBe("");
  expect(formatLastInteraction({})).toBe("");
});

test("the cards count what is loaded; only who is said to be inactive isn't active", () => {
  // The second contact has no active field and still counts as active, while its empty email and
  // empty ticket list count for nothing.
  const contacts = [
    contact({ active: false, email: "a@b.example" }),
    contact({ email: "", tickets: [] }),
    contact({ active: true, tickets: at("2026-05-07T09:05") }),
  ];
  expect(countContacts(contacts)).toEqual({ loaded: 3, active: 2, withEmail: 1, attended: 1 });
});
