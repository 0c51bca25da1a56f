/*
 * Checks the pure helpers behind the sending keys: sums per connection, status names, the edit
 * form, the typed limit and the configurations for other systems. No test here makes a request.
 */
import { expect, test } from "vitest";
import {
  connectionFigures,
  dashboardOf,
  type ExternalSendDashboard,
  type ExternalSendKey,
  keyForm,
  sendStatusLabel,
  typedRate,
} from "./externalSend";
import { externalAddress, externalSystemGuides } from "./externalSystemGuides";

test("the messages of a connection are counted by how they went", () => {
  // Case doesn't matter, so "READ" is a success. Whatever isn't a success counts as an error,
  // "pending" included. B has no total and still gets its row, with zeros.
  expect(
    connectionFigures([
      { name: "A", status: "READ", total: 3 },
      { name: "A", status: "pending", total: 2 },
      { name: "B", status: "error" },
    ]),
  ).toEqual([
    { label: "A", success: 3, error: 2 },
    { label: "B", success: 0, error: 0 },
  ]);
});

test("sums that come as texts are added, and those that are missing count nothing", () => {
  // Added as texts, 0, "3" and "4" would become "034" instead of 7. The cast below is needed
  // because the type promises numbers.
  const answer = {
    cards: { successMessages: "12", errorMessages: null },
    byConnection: [
      { name: "A", status: "read", total: "3" },
      { name: "A", status: "sent", total: "4" },
    ],
  };
  const { cards, byConnection } = dashboardOf(answer as unknown as ExternalSendDashboard);
  expect(cards).toEqual({ successMessages: 12, errorMessages: 0 });
  expect(connectionFigures(byConnection)).toEqual([{ label: "A", success: 7, error: 0 }]);
  expect(dashboardOf({ cards: null, byConnection: null } as never)).toEqual({ cards: {}, byConnection: [] });
});

// An unknown status is shown as it came. "constructor" guards the own-property check: a plain
// lookup would find the member that every object inherits.
test.each([
  ["SENT", "Aceito"],
  ["success", "Enviado"],
  ["fila", "fila"],
  ["", "-"],
  ["constructor", "constructor"],
])("the status %j is shown as %j", (status, label) => {
  expect(sendStatusLabel(status)).toBe(label);
});

test("an edit begins with the connections that the list names, and keeps the end of the key", () => {
  // There is no whatsappIds here, so the form has to take the ids from the listed connections.
  const key = {
    whatsapps: [{ whatsappId: 7, name: "A", status: "CONNECTED" }],
    expiresAt: "2030-01-02T03:00Z",
  };
  expect(keyForm(key as ExternalSendKey)).toMatchObject({ whatsappIds: [7], expiresAt: "2030-01-02T03:00Z" });
});

// Zero is a limit of its own; only blank text becomes 30.
test.each([
  ["0", 0],
  ["45", 45],
  [" ", 30],
])("the limit %j is %i a minute", (typed, limit) => {
  expect(typedRate(typed)).toBe(limit);
});

test("each system gets its configuration, with the token written as it needs it", () => {
  const url = externalAddress("https://api.example//", "send-message");
  // The quote in the token shows the difference between formats: JSON has to escape it, the
  // address carries it as it is.
  const written = Object.fromEntries(externalSystemGuides.map(({ id, gerar }) => [id, gerar(url, 'a"b')]));
  expect(JSON.parse(written.sgp ?? "")).toEqual({
    url: "https://api.example/api/external/send-message",
    set_to: "numero",
    set_msg: "mensagem",
    token: 'a"b',
  });
  expect(written.ixc?.split("\n")).toHaveLength(6);
  expect(written.zabbix).toBe(`${url}?token=a"b&numero={ALERT.SENDTO}&mensagem={ALERT.MESSAGE}`);
});
