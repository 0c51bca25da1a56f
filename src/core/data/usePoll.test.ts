// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { act, renderHook } from "../testing/renderHook";
import { usePoll } from "./usePoll";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const pass = (ms: number) => act(async () => void (await vi.advanceTimersByTimeAsync(ms)));
/** What a turn starts is sent a moment later. */
const wait = async (ms: number) => {
  await pass(ms);
  await pass(1);
};

test("a poll asks one thing at a time, goes on after a failure, and ends when nothing will change", async () => {
  const answers: ((state: string | Error) => void)[] = [];
  const load = vi.fn(
    () =>
      new Promise<string>((done, fail) => {
        answers.push((state) => (typeof state === "string" ? done(state) : fail(state)));
      }),
  );
  const answer = (state: string | Error) => act(async () => answers.at(-1)?.(state));
  const every = (state: string | undefined) => (state === "ready" ? null : 1000);
  const { current, unmount } = await renderHook(() => usePoll("job", load, every), undefined);
  // The turns at 1000 and 2000 ms find the first request still open and are left out.
  await wait(2500);
  expect(load).toHaveBeenCalledTimes(1);

  await answer("working");
  // The interval is 1000 before and after this answer, so its rhythm is not started anew: the turn
  // at 3000 ms falls within these 500.
  await wait(500);
  expect(current().data).toBe("working");
  expect(load).toHaveBeenCalledTimes(2);
  await answer(new Error("Falhou"));
  await wait(1000);
  // The third request is already out, and until it is answered the failure stays beside the last
  // good data.
  expect(current()).toMatchObject({ data: "working", error: new Error("Falhou") });
  expect(load).toHaveBeenCalledTimes(3);

  await answer("ready");
  // "ready" makes the interval null, which ends the repetition, so even ten seconds bring no
  // fourth request.
  await wait(10_000);
  expect(current()).toMatchObject({ data: "ready", error: undefined });
  expect(load).toHaveBeenCalledTimes(3);
  await unmount();
});
