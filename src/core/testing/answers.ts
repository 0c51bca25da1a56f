import { act } from "react";

/** Calls that wait for the test to answer them, in any order. */
export function createAnswers<Asked, Answer>() {
  const open = new Map<string, { answer: (value: Answer) => void; fail: (cause: unknown) => void }>();
  const take = async (asked: Asked) => {
    // Lets timers without a wait send what they have to send.
    await act(async () => void (await new Promise((resolve) => setTimeout(resolve))));
    const key = JSON.stringify(asked);
    const call = open.get(key);
    if (!call) throw new Error(`nobody asked for ${key}, only for ${[...open.keys()]}`);
    open.delete(key);
    return call;
  };
  return {
    ask: (asked: Asked) =>
      new Promise<Answer>((answer, fail) => void open.set(JSON.stringify(asked), { answer, fail })),
    answer: async (asked: Asked, value: Answer) => {
      const call = await take(asked);
      await act(async () => call.answer(value));
    },
    fail: async (asked: Asked, cause: unknown = new Error("Falhou")) => {
      const call = await take(asked);
      await act(async () => call.fail(cause));
    },
    /** What has been asked and not answered yet. */
    waiting: async () => {
      await act(async () => void (await new Promise((resolve) => setTimeout(resolve))));
      return [...open.keys()].map((key) => JSON.parse(key) as Asked);
    },
  };
}
