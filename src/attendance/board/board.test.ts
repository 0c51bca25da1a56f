/*
 * Checks how busiestAgents ranks, cuts and drops agents.
 */
import { expect, test } from "vitest";
import { type BoardAgentLoad, busiestAgents } from "./board";

test("the busiest agents are five at most, and equals keep their order", () => {
  // Ana's 1 + 2 ties with Carla's 3, Bruno's 0 is dropped, and Gil's 1 ties with Elisa's but comes
  // sixth.
  const agents = [
    ["Ana", 1, 2],
    ["Bruno", 0, 0],
    ["Carla", 3, 0],
    ["Daniel", 0, 9],
    ["Elisa", 1, 0],
    ["Fábio", 2, 0],
    ["Gil", 0, 1],
  ].map(([name, open, waitingInQueues], id) => ({ id, name, open, waitingInQueues }) as BoardAgentLoad);
  expect(busiestAgents(agents).map(({ name, load }) => `${name} ${load}`)).toEqual([
    "Daniel 9",
    "Ana 3",
    "Carla 3",
    "Fábio 2",
    "Elisa 1",
  ]);
});
