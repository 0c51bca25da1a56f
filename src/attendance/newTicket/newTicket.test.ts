/*
 * Checks the rules behind the new ticket dialog as plain functions: which connection is usable and
 * picked, and what passes for a telephone number.
 */
import { expect, test } from "vitest";
import type { Whatsapp } from "../../channels/connections/whatsapp";
import { contactFromText, isConnectionUsable, isPhoneValid, pickConnection } from "./newTicket";

const connection = (id: number, more: Partial<Whatsapp> = {}): Whatsapp => ({
  id,
  name: `Conexão ${id}`,
  status: "CONNECTED",
  ...more,
});

// The status is compared without regard to case; being inactive outweighs an official provider.
test.each<[Partial<Whatsapp>, boolean]>([
  [{ status: "connected" }, true],
  [{ status: "DISCONNECTED" }, false],
  [{ status: "DISCONNECTED", provider: "WhatsApp_Cloud_API" }, true],
  [{ isActive: false, provider: "meta" }, false],
])("a connection with %o can be used: %s", (more, usable) => {
  expect(isConnectionUsable(connection(1, more))).toBe(usable);
});

test.each<[string, { queue?: number; chosen?: number; own?: number }, number | undefined]>([
  ["the chosen one", { queue: 3, chosen: 4, own: 2 }, 4],
  ["the agent's own, when the chosen one doesn't serve the queue", { queue: 3, chosen: 3, own: 2 }, 2],
  ["the first that fits", { queue: 3, own: 1 }, 2],
  ["the first at all, without a queue", {}, 2],
  ["the one without queues, for a queue that no other serves", { queue: 9 }, 4],
])("%s is taken", (_which, { queue, chosen, own }, picked) => {
  // Connection 1 is offline, 2 serves queue 3 and 3 serves queue 5. The id 0 counts as no queue,
  // so 4 serves all. For queue 3 that leaves 2 and 4.
  const list = [
    connection(1, { status: "qrcode" }),
    connection(2, { queues: [{ id: 3 }] }),
    connection(3, { queues: [{ id: 5 }] }),
    connection(4, { queues: [{ id: 0 }] }),
  ];
  expect(pickConnection(list, queue, chosen, own)?.id).toBe(picked);
});

// Ten to fifteen digits pass: "955550000" has nine, the longest one sixteen. Letters are refused.
test.each([
  ["(11) 95555-0000", true],
  ["+55 11 95555.0000", true],
  ["955550000", false],
  ["11 95555-0000 ramal 2", false],
  ["1234567890123456", false],
  ["", false],
])("%s is a telephone number: %s", (text, valid) => {
  expect(isPhoneValid(text)).toBe(valid);
});

test("a number that was searched in vain becomes the new contact's", () => {
  expect(contactFromText("(11) 95555-0000")).toEqual({ name: "(11) 95555-0000", number: "11955550000" });
  // One digit is too few for a number, so the text is only a name.
  expect(contactFromText("Maria 2")).toEqual({ name: "Maria 2" });
});
