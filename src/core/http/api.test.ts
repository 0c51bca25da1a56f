// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { api, longWork, openApi, outward, untimed } from "./api";
import { AxiosError, type AxiosRequestConfig, type InternalAxiosRequestConfig } from "./axios";

/**
 * It may stay empty: the rule for time limits looks at the type of the body, not at its content.
 */
const file = new FormData();

// Only the default of 60,000 ms is lifted for files, to 0, which means no limit to Axios. A
// caller's own limit, such as 8000, differs from the default and stays.
test.each<[string, AxiosRequestConfig, number]>([
  ["reading", {}, 60_000],
  ["saving", { method: "post", data: { name: "Suporte" } }, 60_000],
  ["long work", { method: "post", ...longWork }, 300_000],
  ["a limit of its own", { timeout: 8000 }, 8000],
  ["a file sent", { method: "post", data: file }, 0],
  ["a file sent within a limit of its own", { method: "post", data: file, timeout: 8000 }, 8000],
  ["a file fetched", { responseType: "blob" }, 0],
  ["an export as records", untimed, 0],
])("%s ends in time", async (_what, config, limit) => {
  for (const client of [api, openApi]) {
    let sent: InternalAxiosRequestConfig | undefined;
    const adapter = async (asked: InternalAxiosRequestConfig) => {
      sent = asked;
      return { data: null, status: 200, statusText: "", headers: {}, config: asked };
    };
    await client.request({ url: "/queue", ...config, adapter });
    expect(sent?.timeout).toBe(limit);
  }
});

const gone = { error: "ERR_NO_TAG_FOUND" };

// A 404 passes as done only for a DELETE without `__outward` whose body is an object. The
// gateway's plain text fails that last condition, and a 403 or a PUT fails an earlier one.
test.each<[what: string, request: AxiosRequestConfig, status: number, data: unknown, done: boolean]>([
  ["a deletion of what is gone", { method: "delete" }, 404, gone, true],
  [
    "a deletion of what is gone, in words for people",
    { method: "delete" },
    404,
    { message: "Não há." },
    true,
  ],
  ["a deletion that a gateway leads nowhere", { method: "delete" }, 404, "404 page not found", false],
  ["a message that can't be withdrawn", { method: "delete", ...outward }, 404, gone, false],
  ["a deletion that is refused", { method: "delete" }, 403, gone, false],
  ["a change of what is gone", { method: "put" }, 404, gone, false],
])("%s counts as done only if it is", async (_, request, status, data, done) => {
  const adapter = async (config: InternalAxiosRequestConfig) => {
    const answer = { data, status, statusText: "", headers: {}, config };
    // A custom adapter has to reject by itself: Axios checks the status inside its own adapters,
    // so a returned 404 would pass as a success.
    throw new AxiosError("Refused", undefined, config, undefined, answer);
  };
  const [{ status: outcome }] = await Promise.allSettled([
    api.request({ url: "/tags/1", ...request, adapter }),
  ]);
  expect(outcome).toBe(done ? "fulfilled" : "rejected");
});

// `category` keeps its blanks, since only the names of search fields are trimmed.
test("blanks around what is searched for are no part of it", async () => {
  const adapter = async (config: InternalAxiosRequestConfig) => {
    return { data: config.params, status: 200, statusText: "", headers: {}, config };
  };
  const params = { searchParam: " Ana Souza ", pageNumber: 1, category: " Geral " };
  const { data } = await api.get("/users", { params, adapter });
  expect(data).toEqual({ ...params, searchParam: "Ana Souza" });
});

test("while the page is being left, its readings don't fail", async () => {
  vi.useFakeTimers();
  // The error has no `response`, which is what sends a reading into `afterLeaving`; the POST is
  // thrown on at once.
  const adapter = (config: InternalAxiosRequestConfig) =>
    Promise.reject(new AxiosError("Request aborted", "ECONNABORTED", config));
  const told: string[] = [];
  const ask = (method: string) =>
    api.request({ url: "/queue", method, adapter }).catch(() => told.push(method));
  window.dispatchEvent(new Event("beforeunload"));
  const both = Promise.all([ask("get"), ask("post")]);
  // At 9 seconds the reading is still held back and only the POST has failed; by 10.5 seconds the
  // reading has failed as well.
  await vi.advanceTimersByTimeAsync(9_000);
  expect(told).toEqual(["post"]);
  await vi.advanceTimersByTimeAsync(1_500);
  await both;
  expect(told).toEqual(["post", "get"]);
  // Fake timers would otherwise stay in force for the tests below.
  vi.useRealTimers();
});

test("a page that something else answers in the back end's place is no success", async () => {
  const adapter = async (config: InternalAxiosRequestConfig) => {
    // The line break in front matters: the check for a page must skip blanks before the first "<".
    const data = "\n<!doctype html><h1>Wi-Fi do hotel</h1>";
    return { data, status: 200, statusText: "", headers: {}, config };
  };
  // Sends each request in both clients, as `openApi` has its own interceptors and must refuse the
  // page too.
  for (const client of [api, openApi]) {
    const sent = client.post("/messages/7", { body: "Oi" }, { adapter });
    await expect(sent).rejects.toMatchObject({ code: "ERR_NETWORK" });
  }
});
