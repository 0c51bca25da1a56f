/*
 * Pins how a CRM stage is worded for the agent, alone and together with its pipeline.
 */
import { expect, test } from "vitest";
import { chosenStageText, stageText } from "./crmStages";

// "PERDIDO" already contains "perd" in any case, so nothing is added; "Fechado" lacks "ganh" and
// gets its outcome.
test.each([
  ["Ganho", "won", "Ganho"],
  ["Fechado", "won", "Fechado (ganho)"],
  ["PERDIDO", "lost", "PERDIDO"],
  ["Sem interesse", "lost", "Sem interesse (perdido)"],
  ["Proposta", "open", "Proposta"],
])("a stage called %s of the kind %s reads %s", (name, kind, text) => {
  expect(stageText({ id: 1, name, kind })).toBe(text);
});

test("the chosen stage is shown with its pipeline", () => {
  const pipelines = [{ id: 1, name: "Vendas", stages: [{ id: 12, name: "Fechado", kind: "won" }] }];
  // An id that no pipeline knows comes back unchanged.
  expect(["", "12", "99"].map((id) => chosenStageText(pipelines, id))).toEqual([
    "Não inserir no CRM",
    "Vendas › Fechado",
    "99",
  ]);
});
