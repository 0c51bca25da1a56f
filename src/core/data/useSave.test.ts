// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from "vitest";
import { traceless } from "../http/api";
import { AxiosError, type InternalAxiosRequestConfig } from "../http/axios";
import { followLostAnswers } from "../http/lostAnswer";
import { useQuestion } from "../kit/page/questions";
import { toast } from "../notify/toast";
import { createAnswers } from "../testing/answers";
import { act, renderHook } from "../testing/renderHook";
import { createUnanswered, type Unanswered } from "./unanswered";
import { useSave, type WorkOptions } from "./useSave";

let told: unknown[] = [];
beforeEach(() => {
  told = [];
  vi.spyOn(toast, "error").mockImplementation((text) => void told.push(text));
  vi.spyOn(console, "error").mockImplementation(() => undefined);
  useQuestion.setState({ canAsk: true, question: null });
});

/**
 * Renders the hook with open requests of its own. `remembered` is created outside the hook, so two
 * mounts can share it.
 */
async function start(remembered?: Unanswered<string>) {
  const hook = await renderHook(useSave, remembered);
  const answers = createAnswers<string, void>();
  const press = async (name: string, options?: WorkOptions) => {
    const done: Promise<boolean>[] = [];
    await act(async () => void done.push(hook.current().run(() => answers.ask(name), options)));
    // The promise is wrapped in an object because an async function that returned it bare would
    // wait for it, and `await press()` would hang until the request is answered.
    return { done: done[0]! };
  };
  return { ...hook, answers, press };
}

const withoutAnswer = (method: string, more: object = {}) =>
  new AxiosError("Network Error", "ERR_NETWORK", { method, ...more } as InternalAxiosRequestConfig);

/**
 * The first text is for work that may have been done although no answer came, the second for what
 * can simply be tried again.
 */
const lost = "Não houve resposta. Confira se já foi feito antes de repetir.";
const network = "Falha de comunicação com o servidor. Verifique a conexão e tente novamente.";

test("a form saves once at a time, and only its success closes the dialog", async () => {
  const { current, answers, press } = await start();
  const first = await press("first");
  const second = await press("second");
  expect(await second.done).toBe(false);
  expect(await answers.waiting()).toEqual(["first"]);
  expect(current().saving).toBe(true);
  await answers.fail("first", "Nome em uso");
  expect(await first.done).toBe(false);
  expect(told).toEqual(["Nome em uso"]);
  expect(current().saving).toBe(false);

  const again = await press("again");
  await answers.answer("again", undefined);
  expect(await again.done).toBe(true);
});

test("each record's work runs for itself, and none that was confirmed is dropped", async () => {
  const { current, answers, press } = await start();
  const cancel = await press("cancel 1", { record: 1, action: "cancel" });
  await press("cancel 2", { record: 2, action: "cancel" });
  // Work on record 1 is already running, so this waits its turn, yet it counts as saving from now
  // on. Record 2 is not held up by it. The same action pressed again on the same record is refused
  // with false instead of being queued.
  await press("rename 1", { record: 1, action: "rename" });
  const twice = await press("cancel 1 again", { record: 1, action: "cancel" });
  expect(await twice.done).toBe(false);
  expect(await answers.waiting()).toEqual(["cancel 1", "cancel 2"]);
  expect(current().isSaving({ record: 1, action: "rename" })).toBe(true);
  expect(current().isSaving({ record: 2, action: "rename" })).toBe(false);

  // What waited runs after a failure too.
  await answers.fail("cancel 1", "Recusado");
  expect(await cancel.done).toBe(false);
  expect(await answers.waiting()).toEqual(["cancel 2", "rename 1"]);
  expect(current().isSaving({ record: 1, action: "cancel" })).toBe(false);
  // Without an action `isSaving` asks about the record as a whole, here about the rename that has
  // just begun.
  expect(current().isSaving({ record: 1 })).toBe(true);
});

test("what got no answer asks before it is done again", async () => {
  const { answers, press } = await start();
  const onFailure = vi.fn(() => true);
  await press("create", { onFailure });
  // The creation may have gone through, so the warning against repeating it is shown, and
  // `onFailure` is not called although it was given.
  await answers.fail("create", withoutAnswer("post"));
  expect(told).toEqual([lost]);
  expect(onFailure).not.toHaveBeenCalled();

  const declined = await press("create");
  // Nothing is sent while the question stands open. Declining gives false and settles nothing, so
  // the next press asks again.
  expect(await answers.waiting()).toEqual([]);
  await act(async () => useQuestion.getState().question?.answer(false));
  expect(await declined.done).toBe(false);

  const agreed = await press("create");
  await act(async () => useQuestion.getState().question?.answer(true));
  await answers.answer("create", undefined);
  expect(await agreed.done).toBe(true);

  // The name only labels the request; to the hook this is the same work as before. It asks nothing
  // now because the success has settled the doubt.
  await press("next");
  expect(useQuestion.getState().question).toBeNull();
  expect(await answers.waiting()).toEqual(["next"]);
});

// The last column says how often the screen reads again. A change that may have been made counts,
// even one that can be repeated; a request that leaves no trace or was refused does not.
test.each<[what: string, failure: unknown, times: number]>([
  ["a change of what is there", withoutAnswer("put"), 1],
  ["a creation", withoutAnswer("post"), 1],
  ["a test", withoutAnswer("post", traceless), 0],
  ["a refusal", "Nome em uso", 0],
])(
  "after %s that got no answer the screen reads again, also where it shows the failure itself",
  async (_, failure, times) => {
    const reread = vi.fn();
    const unfollow = followLostAnswers(reread);
    const { answers, press } = await start();
    for (const onFailure of [undefined, () => true]) {
      reread.mockClear();
      // Each round has an action of its own. Otherwise a creation left unanswered in the first
      // round would raise the question in the second, and nothing would be sent.
      await press("save", { action: String(onFailure), onFailure });
      await answers.fail("save", failure);
      await answers.waiting();
      expect(reread).toHaveBeenCalledTimes(times);
    }
    unfollow();
  },
);

// PUT and GET may be repeated by the rules of HTTP, and an idempotency key lets a server recognise
// the repeat. The last case turns `canAsk` off, which is on by default, so no question can be put
// there.
test.each<[what: string, failure: unknown, canAsk?: boolean]>([
  ["a change of what is there", withoutAnswer("put")],
  ["the reading after a save", withoutAnswer("get")],
  ["a test", withoutAnswer("post", { __repeatable: true })],
  ["a creation with a key of its own", withoutAnswer("post", { headers: { "Idempotency-Key": "1" } })],
  ["a page that nobody is signed in to", withoutAnswer("post"), false],
])("%s may be tried again without a question", async (_, failure, canAsk = true) => {
  useQuestion.setState({ canAsk });
  const { answers, press } = await start();
  await press("first");
  await answers.fail("first", failure);
  expect(told).toEqual([network]);
  await press("again");
  expect(await answers.waiting()).toEqual(["again"]);
});

test("whoever comes back to a conversation is asked too, and only about what got no answer there", async () => {
  const remembered = createUnanswered<string>();
  const invoice = (record: string) => ({ record, action: "invoice" });
  const first = await start(remembered);
  await first.press("send", invoice("Mariana"));
  // The request outlives the screen that sent it. Its failure comes after the unmount and is still
  // noted in `remembered`, under this record and action.
  await first.unmount();
  await first.answers.fail("send", withoutAnswer("post"));

  const { answers, press } = await start(remembered);
  await press("to another", invoice("Renato"));
  expect(await answers.waiting()).toEqual(["to another"]);
  await press("again", invoice("Mariana"));
  expect(useQuestion.getState().question).not.toBeNull();
  expect(await answers.waiting()).toEqual(["to another"]);
});

test("a failure that its dialog would have shown is told after the dialog is gone, with the name", async () => {
  const { answers, press, unmount } = await start();
  const shown: unknown[] = [];
  // `push` returns the new length, so this gives true, which tells the hook that the failure was
  // shown and needs no message.
  const options = { about: "Mariana Alves", onFailure: (failure: unknown) => shown.push(failure) > 0 };
  await press("first", options);
  await answers.fail("first", "Modelo recusado");
  expect([shown, told]).toEqual([["Modelo recusado"], []]);

  await press("second", options);
  await unmount();
  // With the dialog gone `onFailure` is not called. The message begins with `about`, since the
  // screen may no longer say whom the failure concerns.
  await answers.fail("second", "Modelo recusado");
  expect(shown).toHaveLength(1);
  expect(told).toEqual(["Mariana Alves: Modelo recusado"]);
});
