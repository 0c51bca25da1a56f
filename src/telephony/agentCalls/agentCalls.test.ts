/*
 * Checks how `readAgentCalls` treats two kinds of failure in one reading: a cancelled request goes
 * unmentioned, a real error is named and its earlier records survive.
 */
import { expect, test, vi } from "vitest";
import { readAgentCalls } from "./agentCalls";

/**
 * Hoisted because `vi.mock` moves above the imports and its factory needs `get`.
 */
const get = vi.hoisted(() => vi.fn());
vi.mock("../../core/http/api", () => ({ api: { get }, body: ({ data }: { data: unknown }) => data }));

test("what the client itself cancelled is no failure; what failed is named, and stays as it was", async () => {
  get.mockImplementation(async (address: string) => {
    if (address === "/telephony/calls")
      throw Object.assign(new Error("canceled"), { name: "CanceledError", code: "ERR_CANCELED" });
    if (address === "/telephony/sms") throw new Error("500");
    return { data: {} };
  });
  const { parts, problem } = await readAgentCalls({ sms: [{ id: 1 }] }, new AbortController().signal);
  expect(problem).toBe("Não foi possível carregar histórico de SMS.");
  expect(parts.sms).toEqual([{ id: 1 }]);
});
