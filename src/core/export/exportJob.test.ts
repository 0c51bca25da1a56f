/*
 * Runs `followExport` on fake timers against scripted answers, and compares how it ended with how
 * often it asked. A thrown failure is turned into a plain outcome, so a refusal fits into the same
 * table as a final status.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AxiosError, type AxiosResponse } from "../http/axios";
import { type ExportJob, followExport } from "./exportJob";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const job = (status?: string): ExportJob => ({ id: 7, ...(status && { status }) });
const noAnswer = new AxiosError("Network Error", "ERR_NETWORK");
/**
 * Unlike `noAnswer` it carries a response, which ends the following instead of letting it go on.
 */
const refused = new AxiosError("", "", undefined, null, { status: 404 } as AxiosResponse);

async function follow(first: ExportJob, ...answers: (ExportJob | Error | undefined)[]) {
  const ask = vi.fn(async () => {
    // The last answer stays and is repeated, so one "GENERATING" is enough for a job that never
    // ends.
    const answer = answers.length > 1 ? answers.shift() : answers[0];
    if (answer instanceof Error) throw answer;
    return answer;
  });
  // Both handlers are attached before the timers run; otherwise a refusal would reject while
  // nobody listens.
  const outcome = followExport(first, ask, { every: 1000, patience: 10_000 }).then(
    ({ status }) => status,
    (failure) => failure,
  );
  await vi.runAllTimersAsync();
  return [await outcome, ask.mock.calls.length];
}

// With 1000 ms before each question and a patience of 10,000, the tenth answer comes just as time
// is up, hence 10 questions. A job that starts as "READY" is never asked about.
test.each<[what: string, first: ExportJob, answers: (ExportJob | Error | undefined)[], ended: unknown[]]>([
  ["is ready at once", job("READY"), [job("FAILED")], ["READY", 0]],
  ["is listed late", job(), [undefined, job("QUEUED"), job("GENERATING"), job("READY")], ["READY", 4]],
  ["fails", job("QUEUED"), [job("FAILED")], ["FAILED", 1]],
  ["is asked about while the line is down", job("QUEUED"), [noAnswer, noAnswer, job("READY")], ["READY", 3]],
  ["is refused", job("QUEUED"), [refused], [refused, 1]],
  ["never ends", job("QUEUED"), [job("GENERATING")], ["GENERATING", 10]],
])("an export that %s", async (_, first, answers, ended) => {
  expect(await follow(first, ...answers)).toEqual(ended);
});
