/*
 * Runs the reducer on one fixed list of two connections, once for each row of a table, and
 * compares the whole resulting list. Comparing everything also catches changes to the connection
 * that the action did not name, and the order of the list.
 */
import { expect, test } from "vitest";
import { type WhatsAppsAction, whatsAppsReducer } from "./whatsAppsReducer";
import type { Whatsapp } from "./whatsapp";

/**
 * It carries a qrcode and queues so that a row can show which fields outlive a partial update.
 */
const sales: Whatsapp = { id: 1, name: "Vendas", status: "OPENING", qrcode: "abc", queues: [{ id: 3 }] };
/**
 * This one is the default at first, so making the other the default has to clear its flag.
 */
const support: Whatsapp = { id: 2, name: "Suporte", status: "CONNECTED", isDefault: true };

test.each<[what: string, action: WhatsAppsAction, list: object[]]>([
  [
    "a session update brings only what it carries",
    { type: "UPDATE_SESSION", payload: { id: 1, status: "CONNECTED", qrcode: "" } },
    [{ ...sales, status: "CONNECTED", qrcode: "" }, support],
  ],
  [
    "a session of an unknown connection changes nothing",
    { type: "UPDATE_SESSION", payload: { id: 9, status: "CONNECTED" } },
    [sales, support],
  ],
  [
    "a partial record keeps the other fields",
    { type: "UPDATE_WHATSAPPS", payload: { id: 2, name: "Ajuda" } },
    [sales, { ...support, name: "Ajuda" }],
  ],
  [
    "a new default takes the place of the former one",
    { type: "UPDATE_WHATSAPPS", payload: { id: "1" as never, isDefault: true } },
    [
      { ...sales, isDefault: true },
      { ...support, isDefault: false },
    ],
  ],
  [
    "a new connection comes first",
    { type: "UPDATE_WHATSAPPS", payload: { id: 5, name: "Nova" } },
    [{ id: 5, name: "Nova" }, sales, support],
  ],
  ["a record without an id is none", { type: "UPDATE_WHATSAPPS", payload: { name: "?" } }, [sales, support]],
  ["a deleted connection leaves", { type: "DELETE_WHATSAPPS", payload: "1" }, [support]],
])("%s", (_, action, list) => {
  // Both records are shared by the rows, so a reducer that changed them in place would spoil the
  // rows that follow.
  expect(whatsAppsReducer([sales, support], action)).toEqual(list);
});
