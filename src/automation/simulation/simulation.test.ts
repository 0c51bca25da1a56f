/*
 * Checks how an answer moves the talk on and which lines it yields, using plain objects without a
 * server.
 */
import { expect, test } from "vitest";
import { type FlowSimulationResult, nextMenuId, simulationLines } from "./flowSimulation";

// The talk stands at "a" beforehand. The rows follow the order of precedence: a named menu, then a
// question's id, then the former menu, as an action of another type doesn't move the talk.
test.each<[string, FlowSimulationResult, string | undefined]>([
  ["names its menu", { menuId: "b", nextAction: { type: "question", id: "c" } }, "b"],
  ["leads to a question", { nextAction: { type: "question", id: "c" } }, "c"],
  ["leads to a person", { nextAction: { type: "human", id: "c" } }, "a"],
])("an answer that %s tells where the talk stands", (_what, result, menu) =>
  expect(nextMenuId(result, "a")).toBe(menu),
);

test("an answer tells only what it knows of itself", () => {
  const queues = [{ id: 4, name: "Financeiro" }];
  expect(simulationLines({}, queues)).toEqual(["Destino: Nenhuma ação encontrada"]);
  // Holds the edge cases together: priority 0 must survive, and the queue id given as text must
  // find the numeric 4.
  expect(
    simulationLines(
      {
        priority: 0,
        nextAction: { label: "Boleto", data: { queueId: "4" } },
        previewMode: "menu",
        inputMessage: "x",
        fallbackAttempts: 2,
      },
      queues,
    ),
  ).toEqual([
    "Prioridade: 0",
    "Destino: Boleto",
    "Fila: Financeiro",
    "Opção não reconhecida. Encaminhamento humano após 2 tentativas.",
  ]);
  expect(simulationLines({ queueId: 9 }, queues)).toContain("Fila: #9");
});
