// @vitest-environment jsdom
import { expect, test } from "vitest";
import { act, renderHook } from "../testing/renderHook";
import { useOpened } from "./useOpened";

test("a late answer closes only what it belongs to", async () => {
  const hook = await renderHook(() => useOpened<string>(), undefined);
  const opened = () => hook.current()[0];
  const open = (what: string) => act(async () => hook.current()[1](what));
  await open("Ana");
  // This close keeps the object that was held for the first record. Opening the second one makes
  // another object, so the comparison fails and the late call closes nothing.
  const [, , late] = hook.current();
  await open("Bia");
  await act(async () => late());
  expect(opened()).toBe("Bia");
  await act(async () => hook.current()[2]());
  expect(opened()).toBeNull();
});
