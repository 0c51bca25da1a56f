/*
 * Checks that one tab alone may sound for a message that reaches several at once. The tabs are
 * separate copies of the module that share one set of fake locks.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";

/** The browser's locks, shared by all tabs. */
function sharedLocks() {
  const held = new Set<string>();
  return {
    request: async (
      name: string,
      _options: unknown,
      work: (lock: object | null) => Promise<void> | undefined,
    ) => {
      // A held lock answers null at once instead of queueing, which is how a tab learns that it
      // came too late.
      if (held.has(name)) return work(null);
      held.add(name);
      await work({ name });
      held.delete(name);
    },
  };
}

/** Each import is a tab of its own. */
async function openTab() {
  vi.resetModules();
  return (await import("./claimMessageNotification")).claimMessageNotification;
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout", "Date"] });
  vi.stubGlobal("navigator", { locks: sharedLocks() });
  // The module looks for BroadcastChannel while it is imported, so this has to come before
  // openTab. Without a channel, the lock alone decides between tabs.
  vi.stubGlobal("BroadcastChannel", undefined);
});
afterEach(() => vi.useRealTimers());

it("lets one of three tabs sound for a message that reaches them in the same moment", async () => {
  const tabs = [await openTab(), await openTab(), await openTab()];
  expect(await Promise.all(tabs.map((claim) => claim(41)))).toEqual([true, false, false]);
  expect(await tabs[0]?.("41")).toBe(false);
  expect(await tabs[1]?.(42)).toBe(true);
  // One millisecond past the 60,000 for which a claim counts: the first tab's timer has released
  // the lock, and the third tab drops its own note of 41 as too old.
  await vi.advanceTimersByTimeAsync(60_001);
  expect(await tabs[2]?.(41)).toBe(true);
});

it("has nothing to share without a key", async () => {
  const claim = await openTab();
  expect([await claim(null), await claim("")]).toEqual([true, true]);
});
