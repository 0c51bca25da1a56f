/*
 * Pins down how ready texts are filled in, found after a slash and signed. The three tests share
 * one agent, whose name has stray spaces and a line break.
 */
import { expect, test, vi } from "vitest";
import type { QuickMessage } from "../../administration/quickMessages/quickMessage";
import type { User } from "../../core/session/user";
import { matchingReplies } from "./matchingReplies";
import { applyQuickReplyVariables } from "./quickReplyVariables";
import { formatSignedMessage } from "./signature";

const user = { name: "Ana", publicName: " Ana \n Souza " } as User;
/**
 * Each row's `more` replaces a whole `ticket` or `contact`. With an empty ticket, "{{protocol}}"
 * falls back to `ticketId`, here 9; a ticket with id 8 wins over it.
 */
const known = { ticketId: 9, ticket: {}, contact: {}, user };

test.each([
  ["11:59", "{{ms}}, {{firstName}}", { contact: { name: " Mariana  Alves" } }, "Bom dia, Mariana"],
  ["12:00", "{{ms}}! São {{hora}}.", {}, "Boa tarde! São 12:00."],
  ["18:00", "{{ms}} {{ Nome }} {{ ms }}", {}, "Boa noite {{ Nome }} Boa noite"],
  ["09:05", "{{name}}{{firstName}}{{queue}} ", {}, ""],
  ["09:05", "{{name}}/{{protocol}}", { ticket: { id: 8, contact: { name: "Rui" } } }, "Rui/8"],
  [
    "09:05",
    "{{protocol}} {{agent}} {{queue}}",
    { ticket: { queue: { name: "Suporte" } } },
    "9 Ana Souza Suporte",
  ],
  ["09:05", "{{name}}", { contact: { name: "{{agent}}" } }, "{{agent}}"],
])("at %s, %j with %j reads %j", (time, text, more, expected) => {
  // The time has no zone, so it is read as local, as `getHours` reads it: 12:00 is "Boa tarde"
  // wherever the test runs.
  vi.useFakeTimers({ now: new Date(`2026-12-22T${time}:00`) });
  expect(applyQuickReplyVariables(text, { ...known, ...more } as typeof known)).toBe(expected);
  vi.useRealTimers();
});

test("a slash finds replies by short name, text and category", () => {
  const replies: QuickMessage[] = [
    { id: 1, shortcode: "ola", message: "Bom dia" },
    { id: 2, shortcode: "boleto", category: "Cobrança" },
  ];
  // Without a slash nothing is filtered, so "cobr" gives both, while "/cobranca" finds "Cobrança"
  // without its cedilla.
  const found = ["", "/", "/OLA", "/bom DIA", "/cobranca", "cobr", "/ola ", "/x"].map((text) =>
    matchingReplies(replies, text).map(({ id }) => id),
  );
  expect(found).toEqual([[1, 2], [1, 2], [1], [1], [2], [1, 2], [1], []]);
});

test("a message is signed with one line, or not at all", () => {
  expect(formatSignedMessage(user, "Oi")).toBe("*Ana Souza:*\nOi");
  expect(formatSignedMessage({ name: " ", publicName: null }, "Oi")).toBe("Oi");
});
