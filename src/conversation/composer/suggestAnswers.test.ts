/*
 * Takes suggestAnswers through its cache, its spacing, the rate limit and the expiry in one test
 * on fake timers. The module keeps its state between calls, so the steps build on each other and
 * can't be reordered.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { api } from "../../core/http/api";
import { suggestAnswers } from "./suggestAnswers";

const toastError = vi.hoisted(() => vi.fn());
vi.mock("../../core/http/toastError", () => ({ toastError }));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Nothing keeps the controller, so this signal can't be aborted.
 */
const never = new AbortController().signal;

test("the assistant is asked once for a prompt, never too often, and left alone when it has had enough", async () => {
  const asked: unknown[] = [];
  let limited = false;
  vi.spyOn(console, "error").mockImplementation(() => undefined);
  vi.spyOn(api, "post").mockImplementation(async (_address, data) => {
    const { prompt } = data as { prompt: string };
    asked.push(prompt);
    if (limited) throw Object.assign(new Error("429"), { response: { status: 429, data: {} } });
    return { data: { suggestions: [`${prompt}!`] } } as never;
  });

  expect(await suggestAnswers("Prazo", never)).toEqual(["Prazo!"]);
  expect(await suggestAnswers("PRAZO", never)).toEqual(["Prazo!"]);
  const left = new AbortController();
  // Given up while it waits for its turn, this prompt is never posted.
  const unwanted = suggestAnswers("visi", left.signal).catch((reason: Error) => reason.name);
  const visit = suggestAnswers("visita", never);
  left.abort();
  expect(await unwanted).toBe("AbortError");
  // One millisecond short of the 2000 between questions; the next one lets "visita" through.
  await vi.advanceTimersByTimeAsync(1999);
  expect(asked).toEqual(["Prazo"]);
  await vi.advanceTimersByTimeAsync(1);
  expect(await visit).toEqual(["visita!"]);

  limited = true;
  await vi.advanceTimersByTimeAsync(2000);
  expect(await suggestAnswers("fatura", never)).toHaveLength(5);
  expect(toastError).toHaveBeenCalledWith(expect.stringContaining("Limite de requisições excedido"));
  limited = false;
  const later = suggestAnswers("boleto", never);
  // After the 429 the pause is 32,000 ms, again tested to the millisecond.
  await vi.advanceTimersByTimeAsync(31_999);
  expect(asked).toEqual(["Prazo", "visita", "fatura"]);
  await vi.advanceTimersByTimeAsync(1);
  expect(await later).toEqual(["boleto!"]);

  await vi.advanceTimersByTimeAsync(300_000);
  // The lower-case spelling in asked proves a new request, since the held answer came from
  // "Prazo".
  await suggestAnswers("prazo", never);
  expect(asked.at(-1)).toBe("prazo");
});
