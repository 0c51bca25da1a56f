import { describe, expect, it } from "vitest";
import { initialsOf } from "../../core/format/personName";
import { applyRareEvent, unreadTotal, withPresence } from "./internalChats";
import type { InternalRare, InternalRareEvent } from "./internalRare";
import { rareRows } from "./rareRows";

const me = 1;
const rare = (
  id: number,
  members: number[],
  unreads = 0,
  updatedAt = "2026-03-10T12:00:00Z",
): InternalRare => ({
  id,
  uuid: `rare-${id}`,
  updatedAt,
  users: members.map((userId) => ({ userId, unreads: userId === me ? unreads : 9 })),
});
const written = (of: InternalRare): InternalRareEvent => ({
  action: "new-message",
  rare: of,
  newMessage: { id: 5, senderId: 2, message: "Oi", createdAt: "2026-03-10T12:00:00Z" },
});

describe("the colleagues' rows", () => {
  const colleagues = [
    { id: 2, name: "Bruno Lima", email: "bruno@conectafibra.example" },
    { id: 3, name: "Carla Mendes" },
    { id: 4, name: "Daniel Rocha" },
    { id: 5, name: "Elisa Prado" },
    { id: me, name: "Ana Souza" },
  ];
  const chats = [
    rare(10, [me, 3], 3, "2026-03-10T08:00:00Z"),
    rare(11, [4, me], 3, "2026-03-10T09:00:00Z"),
    rare(12, [me, 2, 5], 8),
  ];
  const names = (search = "") => rareRows(colleagues, chats, me, search).map(({ user }) => user.name);

  it("puts unread conversations first, then the latest; a group is nobody's row", () => {
    expect(names()).toEqual(["Daniel Rocha", "Carla Mendes", "Bruno Lima", "Elisa Prado", "Ana Souza"]);
  });

  it("finds by name and e-mail, whatever the accents", () => {
    expect(names(" CÁRLA ")).toEqual(["Carla Mendes"]);
    expect(names("bruno@")).toEqual(["Bruno Lima"]);
  });

  it.each<[string, InternalRare[], number]>([
    ["the one with something unread", [rare(20, [me, 2], 0, "2026-03-11"), rare(21, [me, 2], 1)], 21],
    ["or else the latest", [rare(20, [me, 2]), rare(21, [me, 2], 0, "2026-03-11")], 21],
  ])("shows of two conversations with the same colleague %s", (_, both, id) => {
    expect(rareRows(colleagues.slice(0, 1), both, me, "")[0]?.rare?.id).toBe(id);
  });
});

describe("what the company hears of internal conversations", () => {
  const own = [rare(10, [me, 3], 1)];

  it.each<[string, InternalRareEvent, number[], number]>([
    ["a message to the user", written(rare(10, [me, 3], 2)), [10], 2],
    ["a first message", written(rare(11, [me, 2], 1)), [11, 10], 2],
    ["a message between two others", written(rare(12, [2, 3])), [10], 1],
    ["a conversation that was read", { action: "update", rare: rare(10, [me, 3]) }, [10], 0],
    ["a change in one that isn't loaded", { action: "update", rare: rare(13, [me, 4], 5) }, [10], 1],
    ["a deletion, by a text", { action: "delete", id: "10" }, [], 0],
  ])("%s", (_case, event, ids, unreads) => {
    const chats = applyRareEvent(own, event, me);
    expect(chats.map(({ id }) => id)).toEqual(ids);
    expect(unreadTotal(chats, me)).toBe(unreads);
  });
});

it("goes on beside a conversation whose people can't be read", () => {
  const broken = { ...rare(8, []), users: "?" } as unknown as InternalRare;
  const chats = withPresence([broken, rare(9, [me, 2], 3)], 2, true);
  expect(unreadTotal(chats, me)).toBe(3);
  expect(rareRows([{ id: 2, name: "Ana" }], chats, me, "")[0]?.rare?.id).toBe(9);
});

it.each([
  ["ana souza lima", "AS"],
  ["  Bruno ", "B"],
  ["", "TX"],
  [undefined, "TX"],
])("writes %o as %s", (name, initials) => {
  expect(initialsOf(name, "TX")).toBe(initials);
});
