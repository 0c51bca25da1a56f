// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from "vitest";

const reload = vi.fn();
const deleted: string[] = [];
/** What the server answers to the next checks. */
let answer: () => Promise<unknown>;
/**
 * The addresses that were fetched, in order.
 */
const asked: string[] = [];

beforeEach(() => {
  localStorage.clear();
  // A field left over from an earlier test could count as somebody typing and hold back the
  // reload.
  document.body.innerHTML = "";
  reload.mockClear();
  deleted.length = 0;
  asked.length = 0;
  // Replaced before openTab imports the module, which makes the reload countable.
  vi.stubGlobal("location", { hostname: "localhost", reload });
  vi.stubGlobal("caches", {
    keys: async () => ["a", "b"],
    delete: async (name: string) => deleted.push(name),
  });
  vi.stubGlobal("fetch", async (address: string) => {
    asked.push(address);
    return answer();
  });
});

const json = (body: unknown, ok = true) => ({ ok, json: async () => body });

/** A tab has a memory of its own, and the storage in common with the others. */
async function openTab() {
  // A fresh copy of the module forgets its first and its waiting build, while localStorage stays:
  // just what a second tab or a reload looks like.
  vi.resetModules();
  const { checkFrontendVersion } = await import("./checkFrontendVersion");
  // Performs one check with the given answer and returns how many reloads that check alone caused.
  return async (body: unknown, ok?: boolean) => {
    reload.mockClear();
    answer = async () => json(body, ok);
    await checkFrontendVersion();
    return reload.mock.calls.length;
  };
}

test("the first build is remembered, a new one is taken once, with empty caches", async () => {
  const tab = await openTab();
  expect(await tab({ build: "1", version: "9" })).toBe(0);
  // The build goes before the version, so a version that moves from 9 to 10 under build 1 is no
  // news.
  expect(await tab({ build: "1", version: "10" })).toBe(0);
  expect(deleted).toEqual([]);
  expect(await tab({ build: "2" })).toBe(1);
  expect(deleted).toEqual(["a", "b"]);
  const reloaded = await openTab();
  // The reloaded tab hears 2 first and finds 2 stored, so it doesn't reload in a circle.
  expect(await reloaded({ build: "2" })).toBe(0);
  expect(asked[0]).toMatch(/^http:\/\/localhost:3000\/version\?t=\d+$/);
});

test("every open tab takes the new build, not only the first to notice", async () => {
  const [one, other] = [await openTab(), await openTab()];
  await one({ version: "1" });
  await other({ version: "1" });
  expect(await one({ version: "2" })).toBe(1);
  // The first tab has already stored 2, so the storage alone would show no change. This tab
  // reloads because the first build it heard of was 1.
  expect(await other({ version: "2" })).toBe(1);
});

test("answers that name no build change nothing", async () => {
  const tab = await openTab();
  await tab({ build: "1" });
  for (const body of [{}, { build: "" }]) expect(await tab(body)).toBe(0);
  expect(await tab({ build: "2" }, false)).toBe(0);
  // Set directly, because the tab helper would put an answer of its own in its place.
  answer = () => Promise.reject(new Error("no network"));
  // Without a reset in between, this is the same copy of the module that the tab uses.
  const { checkFrontendVersion } = await import("./checkFrontendVersion");
  await checkFrontendVersion();
  expect(localStorage.getItem("tarvix:server-build")).toBe("1");
});

test("a tab with a call or a recording waits until it is over", async () => {
  const tab = await openTab();
  await tab({ build: "1" });
  // Imported after openTab, so that the hold lands in the copy of the guard that the check
  // consults.
  const { keepPageWhile } = await import("../../core/browser/reloadGuard");
  let calling = true;
  keepPageWhile(() => calling);
  // The build isn't stored while it waits; the storage still says 1, and the next check tries
  // again.
  expect(await tab({ build: "2" })).toBe(0);
  calling = false;
  expect(await tab({ build: "2" })).toBe(1);
});

test("a build that came while somebody was typing is taken when the page changes", async () => {
  const tab = await openTab();
  await tab({ build: "1" });
  const { takeWaitingBuild } = await import("./checkFrontendVersion");
  await takeWaitingBuild();
  const field = document.body.appendChild(document.createElement("textarea"));
  field.value = "Bom dia, sua fatura";
  // It bubbles as a real input does, so listeners further up the page hear it.
  field.dispatchEvent(new Event("input", { bubbles: true }));
  expect(await tab({ build: "2" })).toBe(0);
  await takeWaitingBuild();
  expect(reload).not.toHaveBeenCalled();
  field.remove();
  // A search is no work, but who types in it goes on typing.
  const search = document.body.appendChild(document.createElement("input"));
  search.type = "search";
  vi.useFakeTimers();
  const press = () => search.dispatchEvent(new KeyboardEvent("keydown", { key: "m", bubbles: true }));
  press();
  // Not awaited: it ends only when the typing rests, and the clock moves only in the lines below.
  void takeWaitingBuild();
  await vi.advanceTimersByTimeAsync(9000);
  press();
  await vi.advanceTimersByTimeAsync(9000);
  expect(reload).not.toHaveBeenCalled();
  // The second key came at 9,000 ms, so the pause of 10,000 ends at 19,000. At 18,000 nothing has
  // happened; at 19,001 the page has reloaded.
  await vi.advanceTimersByTimeAsync(1001);
  expect(reload).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
