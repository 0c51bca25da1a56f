/*
 * Checks on a fake clock when callers of one key share an answer and when a new request goes out.
 * The back end numbers its requests, so a repeated number proves sharing. Readings are held in
 * module state, which is why they are forgotten before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { forgetReadings, shareReading } from "./shareReading";

beforeEach(() => {
  vi.useFakeTimers();
  forgetReadings();
});
afterEach(() => void vi.useRealTimers());

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** Answers after 300 ms with the number of the question. */
function backend() {
  let asked = 0;
  return async () => {
    asked++;
    const answer = asked;
    await new Promise((resolve) => setTimeout(resolve, 300));
    return answer;
  };
}

test("what opens together asks once, and gets nothing that is older than it may be", async () => {
  const ask = backend();
  const read = async (since?: number) => {
    const answer = shareReading("/tickets", ask, since);
    await pass(300);
    return answer;
  };
  const opened = Date.now();
  expect(await read(opened)).toBe(1);
  expect(await read()).toBe(1);
  expect(await read(opened)).toBe(1);
  // The clock stands at 900 and the held answer was asked for at 0, too old for this caller.
  expect(await read(Date.now())).toBe(2);
  forgetReadings();
  expect(await read()).toBe(3);
  // The third answer came at 1500 and is dropped at 2500; this moves the clock to 3500.
  await pass(2000);
  expect(await read()).toBe(4);
});

test("a failure is everybody's who waited for it, and nobody's after that", async () => {
  const ask = vi.fn().mockRejectedValueOnce(new Error("Falhou")).mockResolvedValue("read");
  const both = [shareReading("/auth/me", ask), shareReading("/auth/me", ask)];
  expect((await Promise.allSettled(both)).map(({ status }) => status)).toEqual(["rejected", "rejected"]);
  expect(await shareReading("/auth/me", ask)).toBe("read");
  expect(ask).toHaveBeenCalledTimes(2);
});
