// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { afterPress } from "./afterPress";

test("what moves the screen waits until a press is over, and the click with it", () => {
  vi.useFakeTimers();
  const work = vi.fn();
  afterPress(work);
  expect(work).toHaveBeenCalledOnce();

  window.dispatchEvent(new Event("mousedown"));
  afterPress(work);
  // The release only queues the work through setTimeout, so the count is still one here; the faked
  // timers hold that moment still until they are run.
  window.dispatchEvent(new Event("mouseup"));
  expect(work).toHaveBeenCalledOnce();
  vi.runAllTimers();
  expect(work).toHaveBeenCalledTimes(2);
  vi.useRealTimers();
});
