/*
 * Checks the rules of the workspace that need no rendering: which place an address stands for and
 * the way back, which flags and tabs an agent gets for a list, and how groups are offered for
 * choice.
 */
import { expect, test } from "vitest";
import type { Ticket } from "../tickets/ticket";
import { conversationTabs, listFlags, tabFor } from "./conversationTab";
import { groupOptions } from "./groupOptions";
import type { PanelKey } from "./workflow";
import { addressOf, groupsPlace, placeOf, startingPlace, type WorkspacePlace } from "./workspacePlace";

const contacts = (key: PanelKey): WorkspacePlace => ({ mode: "contacts", key });
const groups = (key: PanelKey): WorkspacePlace => ({ mode: "groups", key });

// The third column is the place held before, the fourth the one expected. "constructor" stands for
// names that every object inherits: they must not pass as a view, so the default stage is shown.
// An address of groups keeps the held stage only if groups were shown already.
test.each([
  ["/atendimento", undefined, startingPlace, contacts("em_atendimento")],
  ["/atendimento/conversas", "conversas", contacts("erro"), contacts("em_atendimento")],
  ["/atendimento/constructor", "constructor", startingPlace, contacts("em_atendimento")],
  ["/atendimento/falhas", "falhas", startingPlace, contacts("erro")],
  ["/atendimento/grupos", "grupos", contacts("aguardando"), groupsPlace],
  ["/atendimento/grupos/abc", "grupos", groups("aguardando"), groups("aguardando")],
  ["/atendimento/automacao", "automacao", groups("aguardando"), contacts("automatico")],
  ["/tickets/abc", undefined, groups("aguardando"), groups("aguardando")],
])("%s shows its stage, and /tickets whatever was shown before", (pathname, view, held, place) => {
  expect(placeOf(pathname, view, held)).toEqual(place);
});

// toBe matters here, as toEqual would accept a copy. useWorkspacePlace sets its state during
// render whenever the place is another object, so a fresh copy each time would make it render
// without end.
test("an unchanged place keeps its identity, so that nothing starts over", () => {
  const held = contacts("aguardando");
  expect(placeOf("/atendimento/aguardando/abc", "aguardando", held)).toBe(held);
});

// The stage "aguardando" of the groups leaves no trace in the address, so it can't be read back
// from there; placeOf takes it from the held place.
test.each([
  [contacts("automatico"), "/atendimento/automacao"],
  [contacts("finalizado"), "/atendimento/finalizados"],
  [groups("aguardando"), "/atendimento/grupos"],
])("%o has the address %s", (place, address) => {
  expect(addressOf(place)).toBe(address);
  expect(addressOf(place, "abc")).toBe(`${address}/abc`);
});

/**
 * Joins the names of the flags that are on, in the order in which listFlags returns them. The
 * expected strings below must keep that order, as in "onlyUnread assignedToMe".
 */
const flagsOf = (...[panel, mode, tab, supervisor]: Parameters<typeof listFlags>) => {
  const flags = listFlags(panel, mode, tab, supervisor);
  return Object.entries(flags)
    .filter(([, on]) => on)
    .map(([name]) => name)
    .join(" ");
};

test.each([
  ["em_atendimento", "contacts", "all", true, ""],
  ["aguardando", "contacts", "mine", true, "assignedToMe"],
  ["automatico", "contacts", "unread", true, "onlyUnread"],
  ["em_atendimento", "contacts", "mine", false, "assignedToMe"],
  ["erro", "contacts", "unread", false, "onlyUnread assignedToMe"],
  ["em_atendimento", "contacts", "favorites", false, "assignedToMe onlyFavorites"],
  ["aguardando", "contacts", "unread", false, ""],
  ["em_atendimento", "groups", "unread", true, ""],
] as const)("the list %s of %s under the tab %s (supervisor: %s) holds: %s", (...row) => {
  const [panel, mode, tab, supervisor, flags] = row;
  expect(flagsOf(panel, mode, tab, supervisor)).toBe(flags);
});

test.each([
  [contacts("aguardando"), true, ["Todos", "Não lidos", "Meus", "Favoritas"]],
  [contacts("em_atendimento"), false, ["Meus", "Não lidos", "Favoritas"]],
  [contacts("aguardando"), false, []],
  [groupsPlace, true, []],
])("%o offers a supervisor (%s) the tabs %j", (place, supervisor, offered) => {
  expect(conversationTabs(place, supervisor).map(({ label }) => label)).toEqual(offered);
  expect(tabFor("all", false)).toBe("mine");
});

test("each group stands once in the choice, by name as Portuguese sorts it", () => {
  const group = (number: string, name: string, queue?: string) =>
    ({ contact: { number, name }, queue: queue ? { name: queue } : null }) as Ticket;
  // The number identifies a group: 120363000111 comes twice and the first name stays. A group
  // without a name is labelled by the last six digits of its number, and one without a number is
  // left out.
  const found = groupOptions([
    group("120363000111", "Zona Sul"),
    group("120363000222", "área técnica", "Suporte"),
    group("120363000111", "Zona Sul (antigo)"),
    group("120363000333", ""),
    group("", "sem número"),
  ]);
  // Sorting by character codes would put "área técnica" last, since "á" comes after "Z" there.
  expect(found).toEqual([
    { value: "120363000222", label: "área técnica", queueName: "Suporte" },
    { value: "120363000333", label: "Grupo 000333", queueName: "" },
    { value: "120363000111", label: "Zona Sul", queueName: "" },
  ]);
});
