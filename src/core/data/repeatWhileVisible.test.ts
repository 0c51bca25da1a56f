import { expect, test, vi } from "vitest";
import { repeatWhileVisible } from "./repeatWhileVisible";

test("a hidden tab skips its turns and makes up for them once when it is seen again", () => {
  vi.useFakeTimers();
  const page = Object.assign(new EventTarget(), { hidden: false });
  vi.stubGlobal("document", page);
  const show = (hidden: boolean) => {
    page.hidden = hidden;
    page.dispatchEvent(new Event("visibilitychange"));
  };
  const work = vi.fn();
  const stop = repeatWhileVisible(work, 1000);
  vi.advanceTimersByTime(2000);
  expect(work).toHaveBeenCalledTimes(2);

  // No turn falls between hiding and showing, so nothing was missed and nothing is made up for.
  show(true);
  show(false);
  expect(work).toHaveBeenCalledTimes(2);
  show(true);
  // Five turns fall here, but they only set one flag, so showing the tab adds one call: 2 becomes
  // 3.
  vi.advanceTimersByTime(5000);
  expect(work).toHaveBeenCalledTimes(2);
  show(false);
  expect(work).toHaveBeenCalledTimes(3);
  vi.advanceTimersByTime(1000);
  expect(work).toHaveBeenCalledTimes(4);

  stop();
  vi.advanceTimersByTime(5000);
  expect(work).toHaveBeenCalledTimes(4);
  vi.useRealTimers();
});
