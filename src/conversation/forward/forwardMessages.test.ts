/*
 * Puts two forwardings into the shared queue under fake timers and checks order, times and
 * failures by what reaches `api.post`.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { api } from "../../core/http/api";
import { forwardMessages } from "./forwardMessages";

/**
 * `vi.mock` is lifted above the imports, so the function its factory hands out has to be hoisted
 * with it.
 */
const toastError = vi.hoisted(() => vi.fn());
vi.mock("../../core/http/toastError", () => ({ toastError }));
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("messages go out one by one, each once, and a failed one holds nobody up", async () => {
  const start = Date.now();
  const sent: [messageId: number, contactId: number, after: number][] = [];
  vi.spyOn(api, "post").mockImplementation(async (_path, body) => {
    const { messageId, contactId } = body as { messageId: number; contactId: number };
    sent.push([messageId, contactId, Date.now() - start]);
    if (messageId === 2) throw new Error("refused");
    return { data: {} };
  });
  const progress = { recipient: "Renato", onStep: () => undefined };
  const first = forwardMessages({ messageIds: [1, 2, 1, 3], contactId: 7, signMessage: true }, progress);
  const second = forwardMessages({ messageIds: [1], contactId: 8, signMessage: true }, progress);
  await vi.runAllTimersAsync();
  expect(await first).toEqual([2]);
  expect(await second).toEqual([]);
  // The dialog may have been closed long before.
  expect(toastError).toHaveBeenCalledExactlyOnceWith(expect.any(Error), true, { about: "Renato" });
  // Message 1 goes at 0 and is followed by the pause. Message 2 fails at 900 and skips the pause,
  // so 3 goes at 900 too; the repeated 1 is dropped. The second forwarding begins after the pause
  // of 3, at 1800.
  expect(sent).toEqual([
    [1, 7, 0],
    [2, 7, 900],
    [3, 7, 900],
    [1, 8, 1800],
  ]);
});
