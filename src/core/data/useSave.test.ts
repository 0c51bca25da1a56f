// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { createAnswers } from "../testing/answers";
import { act, renderHook } from "../testing/renderHook";
import { useSave } from "./useSave";

const toastError = vi.hoisted(() => vi.fn());
vi.mock("../http/toastError", () => ({ toastError }));

test("one save runs at a time, and only its success closes the dialog", async () => {
  const { current } = await renderHook(useSave, undefined);
  const answers = createAnswers<string, void>();
  const press = async (name: string) => {
    const done: Promise<boolean>[] = [];
    await act(async () => void done.push(current().run(() => answers.ask(name))));
    return { done: done[0]! };
  };

  const first = await press("first");
  const second = await press("second");
  expect(await second.done).toBe(false);
  expect(await answers.waiting()).toEqual(["first"]);
  expect(current().saving).toBe(true);
  await answers.fail("first", "Nome em uso");
  expect(await first.done).toBe(false);
  expect(toastError).toHaveBeenCalledExactlyOnceWith("Nome em uso", true);
  expect(current().saving).toBe(false);

  const again = await press("again");
  await answers.answer("again", undefined);
  expect(await again.done).toBe(true);
});
