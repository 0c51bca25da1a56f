import { expect, test } from "vitest";
import { onTop } from "./onTop";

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
