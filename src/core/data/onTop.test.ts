/*
 * Checks how a form's edits are merged with a record that has changed meanwhile. Most cases give
 * `onTop` the three states it compares: what the form began with, what was typed and what is there
 * now. The last test calls `createMerge` repeatedly, since its result depends on what the call
 * before has sent.
 */
import { expect, test } from "vitest";
import { createMerge, onTop } from "./onTop";

const file = new Blob(["a"]);
const began = {
  name: "Ana",
  active: true,
  file: null as Blob | null,
  queues: [1, 2],
  stages: [
    { id: 1, name: "Novo" },
    { id: 2, name: "Proposta" },
    { id: 3, name: "Ganho" },
  ] as { id?: number; name: string }[],
};
type Form = typeof began & { note?: string };

// Each case names just the fields that differ from `began`. The numbers in `queues` have no id, so
// that list is taken whole, while `stages` are matched by id: row 1 keeps its typed place but
// takes the colleague's "Entrada", and row 3, removed in the form, stays away.
test.each<[what: string, typed: Partial<Form>, now: Partial<Form>, saved: Partial<Form>]>([
  ["what a colleague changed stays", { name: "Bia" }, { active: false }, { name: "Bia", active: false }],
  ["the same field is the later one's", { name: "Bia" }, { name: "Caio" }, { name: "Bia" }],
  [
    "what was never there stays when it comes",
    { name: "Bia" },
    { note: "VIP" },
    { name: "Bia", note: "VIP" },
  ],
  ["a file is a change", { file }, { name: "Caio" }, { file, name: "Caio" }],
  ["a choice is one thing", { queues: [1] }, { queues: [1, 2, 3] }, { queues: [1] }],
  [
    "rows are merged one by one",
    { stages: [{ id: 2, name: "Oferta" }, { id: 1, name: "Novo" }, { name: "Minha" }] },
    {
      stages: [
        { id: 1, name: "Entrada" },
        { id: 2, name: "Proposta" },
        { id: 3, name: "Ganho" },
        { id: 4, name: "De outra pessoa" },
      ],
    },
    {
      stages: [
        { id: 2, name: "Oferta" },
        { id: 1, name: "Entrada" },
        { name: "Minha" },
        { id: 4, name: "De outra pessoa" },
      ],
    },
  ],
  [
    "a removed row stays away",
    { stages: began.stages.map((stage) => ({ ...stage, name: `${stage.name}!` })) },
    { stages: began.stages.slice(0, 1) },
    { stages: [{ id: 1, name: "Novo!" }] },
  ],
])("%s", (_what, typed, now, saved) => {
  expect(onTop(began, { ...began, ...typed }, { ...began, ...now })).toEqual({ ...began, ...saved });
});

test("rows are known by what their form says, and a choice isn't mixed with another one", () => {
  type Destination = { type: string; id: string };
  type Menu = { options: { digit: string; leadsTo: Destination; text?: string }[] };
  const queue = (id: string): Destination => ({ type: "queue", id });
  // The menu itself has none of these fields and gets the same id in all three states, so the
  // merge goes on into its options.
  const idOf = ({ digit, type, id }: Record<string, unknown>) => digit ?? `${type}:${id}`;
  const menu = (...options: Menu["options"]): Menu => ({ options });
  const zero = { digit: "0", leadsTo: queue("7") };
  const typed = menu({ ...zero, leadsTo: queue("3") }, { digit: "2", leadsTo: queue("1") });
  // Merged field by field, the untouched type would become "menu" beside the typed id "3", a
  // destination that nobody chose. As "queue:3" is neither the former id nor the present one, the
  // typed destination is kept whole.
  const now = menu({ ...zero, leadsTo: { type: "menu", id: "3" }, text: "Vendas" }, { ...zero, digit: "*" });
  expect(onTop(menu(zero), typed, now, idOf)).toEqual(
    menu({ ...zero, leadsTo: queue("3"), text: "Vendas" }, typed.options[1]!, { ...zero, digit: "*" }),
  );
});

// In the first two cases the form left the order of 1, 2 and 3 alone, so the present order holds
// and "mine" goes before the row it was put before, or else after the last of the form's rows. In
// the third the form moved a row, so its order wins and "theirs" goes to the end.
test.each([
  [
    "a colleague's order stays, with new rows in their places",
    "1 2 3 mine",
    "3 1 theirs 2",
    "3 1 theirs 2 mine",
  ],
  ["what was put between others stays there", "1 mine 2 3", "1 2 3 theirs", "1 mine 2 3 theirs"],
  ["whoever moves a row has the last word", "2 1 3", "3 1 theirs 2", "2 1 3 theirs"],
])("%s", (_what, typed, now, saved) => {
  const rows = (text: string) => text.split(" ").map((id) => ({ id }));
  expect(onTop(rows("1 2 3"), rows(typed), rows(now))).toEqual(rows(saved));
});

test("what a save without an answer has stored can be taken back, and isn't added twice", () => {
  const edited = { ...began, name: "Bia", stages: [...began.stages, { name: "Minha" }] };
  // The new row has come back with an id; it is recognised because it holds all that was sent of
  // it.
  const stored = (more: Partial<Form> = {}): Form => ({
    ...edited,
    stages: [...began.stages, { id: 9, name: "Minha" }],
    ...more,
  });
  let save = createMerge<Form>(began);
  // The answer is ignored: this call only makes the merge remember what was sent.
  save(edited, began);
  expect(save({ ...edited, name: "Ana" }, stored({ active: false }))).toEqual(
    stored({ name: "Ana", active: false }),
  );
  // A merge carries its state from call to call, so each scenario starts a new one. Here the
  // stored "Minha" counts as the form's own row, and renaming it leaves "Outra" alone, not both.
  save = createMerge<Form>(began);
  save(edited, began);
  const renamed = { ...edited, stages: [...began.stages, { name: "Outra" }] };
  expect(save(renamed, stored())).toEqual(renamed);

  save = createMerge<Form>(began);
  save(edited, began);
  // It was refused, and a colleague has changed something since.
  expect(save(edited, { ...began, active: false })).toEqual({ ...edited, active: false });
});
