// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from "vitest";
import { AxiosError, type InternalAxiosRequestConfig } from "../http/axios";
import { rereadIfLost } from "../http/lostAnswer";
import { useQuestion } from "../kit/page/questions";
import { createAnswers } from "../testing/answers";
import { act, renderHook } from "../testing/renderHook";
import { useLoad } from "./useLoad";

/**
 * `vi.mock` is moved above the imports, so the function that its factory hands out has to be made
 * just as early.
 */
const toastError = vi.hoisted(() => vi.fn());
vi.mock("../http/toastError", () => ({ toastError }));
beforeEach(() => toastError.mockClear());

/**
 * The loader ignores its abort signal, so a test can still answer a request that the hook has
 * given up. A null key never reaches `ask`, as the effect returns before it sets its timer.
 */
async function loadOf(first: string | null) {
  const answers = createAnswers<string, string[]>();
  const hook = await renderHook((key: string | null) => useLoad(key, () => answers.ask(key!)), first);
  return { answers, ...hook };
}

test("an answer belongs to what it was asked for, however late it comes", async () => {
  const { answers, current, render } = await loadOf("a");
  expect(current()).toMatchObject({ loading: true, data: undefined });
  // The request goes out from a timer, which a new key clears. "a" has to be asked before that, or
  // there would be no late answer to drop.
  await answers.waiting();
  await render("b");
  await answers.answer("b", ["B"]);
  await answers.answer("a", ["A"]);
  expect(current()).toMatchObject({ loading: false, data: ["B"] });

  await render("c");
  expect(current()).toMatchObject({ loading: true, data: undefined });
  await answers.waiting();
  // The null key aborts the request for "c", so its failure ends at the check of the signal: no
  // error is kept and no toast is shown.
  await render(null);
  await answers.fail("c");
  expect(current()).toMatchObject({ loading: false, data: undefined, error: undefined });
  expect(toastError).not.toHaveBeenCalled();
});

test("asking again keeps what is shown, also after a failure", async () => {
  const { answers, current } = await loadOf("a");
  await answers.answer("a", ["old"]);
  // Called without "background", this counts as a press. The round isn't quiet, so `loading` rises
  // while the data held under the same key stays.
  await act(async () => current().reload());
  expect(current()).toMatchObject({ loading: true, data: ["old"] });
  await answers.fail("a", "Sem rede");
  expect(current()).toMatchObject({ loading: false, data: ["old"], error: "Sem rede" });
  expect(toastError).toHaveBeenCalledOnce();
  await act(async () => current().reload());
  await answers.answer("a", ["new"]);
  expect(current()).toMatchObject({ loading: false, data: ["new"], error: undefined });
});

test("a failure is told to whoever asked, and read again by itself once the line is back", async () => {
  const answers = createAnswers<string, string>();
  const { current, unmount } = await renderHook(
    (key: string) => useLoad(key, () => answers.ask(key), { report: false }),
    "a",
  );
  const lineIsBack = () => act(async () => void dispatchEvent(new Event("online")));
  // With `report` off, neither the first reading nor one from the background is told of, since
  // nobody pressed for them.
  await answers.fail("a");
  await act(async () => current().reload("background"));
  await answers.fail("a");
  expect(toastError).not.toHaveBeenCalled();

  await act(async () => current().reload());
  const failure = { response: { status: 500 }, config: { method: "get" } };
  await answers.fail("a", failure);
  // The `true` is the mark left by the press; it outweighs `report: false`.
  expect(toastError).toHaveBeenCalledExactlyOnceWith(failure, true, expect.anything());

  await lineIsBack();
  await answers.answer("a", "read");
  expect(current()).toMatchObject({ data: "read", error: undefined });
  // The answer has cleared the error, so a line that comes back finds nothing to read again.
  await lineIsBack();
  expect(await answers.waiting()).toEqual([]);
  await unmount();
});

test("what happened while an answer was on its way is not undone by it", async () => {
  const { answers, current } = await loadOf("a");
  // The check for the name makes the change good to make twice: once to what is shown, once to the
  // answer that may already hold it.
  const add = (name: string) => () =>
    current().setData((list = []) => (list.includes(name) ? list : [...list, name]));
  await answers.waiting();
  await act(async () => add("live")());
  // With no data yet, the change only waits in the queue; shown now, "live" would pass for the
  // whole list.
  expect(current().data).toBeUndefined();
  await answers.answer("a", ["first"]);
  expect(current().data).toEqual(["first", "live"]);
  await act(async () => current().reload());
  await act(async () => add("later")());
  expect(current().data).toEqual(["first", "live", "later"]);
  await answers.answer("a", ["first", "live"]);
  // The answer lacks "later", which is added from the queue. "live" comes from the answer itself,
  // as the reload had emptied the queue of earlier changes.
  expect(current().data).toEqual(["first", "live", "later"]);
});

/**
 * Plays a request that ended without a response. Only a method that changes something has the list
 * read again, which the call with "get" further down relies on.
 */
const loseChange = (method = "put") =>
  act(async () => {
    useQuestion.setState({ canAsk: true });
    const config = { method } as InternalAxiosRequestConfig;
    rereadIfLost(new AxiosError("Network Error", "ERR_NETWORK", config));
    await new Promise((resolve) => setTimeout(resolve));
  });

test("a change without an answer has everything read again, and the page shows nothing of it", async () => {
  const { answers, current, render, unmount } = await loadOf("a");
  await answers.answer("a", ["Não"]);
  const { data } = current();
  await loseChange();
  expect(current()).toMatchObject({ loading: false, data: ["Não"] });
  await answers.answer("a", ["Não"]);
  // `toBe` asks for the same array, not an equal one: a quiet answer that says nothing new leaves
  // the held data in place.
  expect(current().data).toBe(data);
  await loseChange();
  // What is taken back meanwhile, or told by an event, holds for the answer too.
  await act(async () => current().setData((list = []) => [...list, "live"]));
  await answers.answer("a", ["Sim"]);
  expect(current()).toMatchObject({ loading: false, data: ["Sim", "live"] });

  await loseChange();
  // A quiet failure sets only `unread`, not `error`. That is enough to have the list read once
  // more when the line is back, again without `loading`.
  await answers.fail("a", "Sem rede");
  expect(current()).toMatchObject({ loading: false, error: undefined, data: ["Sim", "live"] });
  expect(toastError).not.toHaveBeenCalled();
  await act(async () => void dispatchEvent(new Event("online")));
  expect(current().loading).toBe(false);
  await answers.answer("a", ["Não"]);
  // "live" is gone, since the failed reading emptied the queue and this answer doesn't hold it.
  expect(current().data).toEqual(["Não"]);

  await loseChange("get");
  expect(await answers.waiting()).toEqual([]);
  // Another question is asked as loudly as ever.
  await loseChange();
  // The quiet round is still the latest one, but a changed key counts as a first reading, which is
  // never quiet.
  await render("b");
  expect(current()).toMatchObject({ loading: true, data: undefined });
  await answers.answer("b", ["B"]);
  await unmount();
});

test("a reading that sets something going is not sent again for it", async () => {
  const answers = createAnswers<string, string>();
  const hook = await renderHook(
    (key: string) => useLoad(key, () => answers.ask(key), { reread: false }),
    "a",
  );
  await answers.answer("a", "found");
  // The same lost "put" as above, but with `reread: false` the hook sends no request for it.
  await loseChange();
  expect(await answers.waiting()).toEqual([]);
  await hook.unmount();
});
