// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from "vitest";
import { createAnswers } from "../testing/answers";
import { act, renderHook } from "../testing/renderHook";
import { useLoad } from "./useLoad";

const toastError = vi.hoisted(() => vi.fn());
vi.mock("../http/toastError", () => ({ toastError }));
beforeEach(() => toastError.mockClear());

async function loadOf(first: string | null) {
  const answers = createAnswers<string, string[]>();
  const hook = await renderHook((key: string | null) => useLoad(key, () => answers.ask(key!)), first);
  return { answers, ...hook };
}

test("an answer belongs to what it was asked for, however late it comes", async () => {
  const { answers, current, render } = await loadOf("a");
  expect(current()).toMatchObject({ loading: true, data: undefined });
  await answers.waiting();
  await render("b");
  await answers.answer("b", ["B"]);
  await answers.answer("a", ["A"]);
  expect(current()).toMatchObject({ loading: false, data: ["B"] });

  await render("c");
  expect(current()).toMatchObject({ loading: true, data: undefined });
  await answers.waiting();
  await render(null);
  await answers.fail("c");
  expect(current()).toMatchObject({ loading: false, data: undefined, error: undefined });
  expect(toastError).not.toHaveBeenCalled();
});

test("asking again keeps what is shown, also after a failure", async () => {
  const { answers, current } = await loadOf("a");
  await answers.answer("a", ["old"]);
  await act(async () => current().reload());
  expect(current()).toMatchObject({ loading: true, data: ["old"] });
  await answers.fail("a", "Sem rede");
  expect(current()).toMatchObject({ loading: false, data: ["old"], error: "Sem rede" });
  expect(toastError).toHaveBeenCalledExactlyOnceWith("Sem rede");
  await act(async () => current().reload());
  await answers.answer("a", ["new"]);
  expect(current()).toMatchObject({ loading: false, data: ["new"], error: undefined });
});

test("what happened while an answer was on its way is not undone by it", async () => {
  const { answers, current } = await loadOf("a");
  const add = (name: string) => () =>
    current().setData((list = []) => (list.includes(name) ? list : [...list, name]));
  await answers.waiting();
  await act(async () => add("live")());
  expect(current().data).toBeUndefined();
  await answers.answer("a", ["first"]);
  expect(current().data).toEqual(["first", "live"]);
  await act(async () => current().reload());
  await act(async () => add("later")());
  expect(current().data).toEqual(["first", "live", "later"]);
  await answers.answer("a", ["first", "live"]);
  expect(current().data).toEqual(["first", "live", "later"]);
});
