/*
 * Checks the wording of the time last seen, the search for agents and the order of the arrow keys.
 * All of it runs on plain values, without a server or a screen.
 */
import { expect, test } from "vitest";
import { findAgents, keyboardOrder, lastSeenText, type TransferTarget } from "./transferTargets";

/**
 * A fixed moment, handed to lastSeenText as its second argument, keeps the results independent of
 * the clock.
 */
const now = Date.parse("2026-03-10T12:00:00Z");
const ago = (minutes: number) => new Date(now - minutes * 60_000).toISOString();

// The cases sit at the edges of rounding: 1.4 minutes round to 1 and read "agora", 1.5 round to 2.
// 23.5 hours round to 24 and so become a day.
test.each([
  [null, "sem registro"],
  [ago(-3), "agora"],
  [ago(1.4), "agora"],
  [ago(1.5), "há 2 min"],
  [ago(59), "há 59 min"],
  [ago(90), "há 2 h"],
  [ago(23.5 * 60), "há 1 dia(s)"],
  [ago(60 * 60), "há 3 dia(s)"],
])("last seen at %s reads %s", (time, text) => {
  expect(lastSeenText(time, now)).toBe(text);
});

test("agents are found by name and e-mail, whatever accents and capitals; the arrows pass what is offered", () => {
  const jose: TransferTarget = { id: 1, name: "José", email: "jose@conecta.example" };
  const ana: TransferTarget = { id: 2, name: "Ana", email: "Souza@conecta.example" };
  expect(["jose", "JOSÉ", " souza ", "bruno", " "].map((text) => findAgents([jose, ana], text))).toEqual([
    [jose],
    [jose],
    [ana],
    [],
    [jose, ana],
  ]);
  const targets = { users: [jose, ana], queue: {}, automation: { available: false } };
  const person = { type: "user", user: ana };
  expect(keyboardOrder(targets, [ana], false)).toEqual([{ type: "queue" }, person]);
  expect(keyboardOrder(targets, [ana], true)).toEqual([person]);
});
