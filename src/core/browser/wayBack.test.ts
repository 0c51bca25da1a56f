// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { coverPage, standHere, stepBack, watchWayBack } from "./wayBack";

/**
 * Adds a place as the router does: pushState sends no popstate, so the new place has to be told by
 * hand.
 */
const goTo = (idx: number) => {
  history.pushState({ idx }, "", `/${idx}`);
  standHere();
};

test("the way back closes what lies over the page, also when the page has gone on or back under it", async () => {
  const close = vi.fn();
  const routed = vi.fn(standHere);
  // This has to listen before routed does, since it hides a pop by stopping the listeners that
  // come after it.
  watchWayBack();
  // As the router does, which comes after it.
  window.addEventListener("popstate", routed);
  history.replaceState({ idx: 0 }, "", "/0");
  for (const idx of [1, 2, 3]) goTo(idx);

  const uncover = coverPage(close);
  goTo(4);
  goTo(5);
  // The browser lands on 4 while the screen stands on 5, so it is sent one step forward, and close
  // runs on arrival.
  history.back();
  await vi.waitFor(() => expect(close).toHaveBeenCalledTimes(1));
  expect(location.pathname).toBe("/5");
  expect(routed).not.toHaveBeenCalled();

  // A step of the page itself passes the cover: from 5 it lands on 2, and routed notes the new
  // place.
  stepBack(3);
  await vi.waitFor(() => expect(routed).toHaveBeenCalledTimes(1));
  history.back();
  await vi.waitFor(() => expect(close).toHaveBeenCalledTimes(2));
  expect(location.pathname).toBe("/2");

  uncover();
  history.back();
  await vi.waitFor(() => expect(routed).toHaveBeenCalledTimes(2));
  expect(location.pathname).toBe("/1");
  expect(close).toHaveBeenCalledTimes(2);
  window.removeEventListener("popstate", routed);
});

// Goes on from /1, where the test before ended, with its listener still in place.
test("the first page of a new tab, to which somebody has come back, keeps what lies over it", async () => {
  history.back();
  await vi.waitFor(() => expect(location.pathname).toBe("/0"));
  standHere();
  // The second round shows that the mark on the doubled first page was taken off and can be set
  // again.
  for (let visit = 0; visit < 2; visit++) {
    const close = vi.fn();
    const uncover = coverPage(close);
    history.back();
    await vi.waitFor(() => expect(close).toHaveBeenCalledOnce());
    uncover();
    history.back();
    await vi.waitFor(() => expect(history.state).toEqual({ idx: 0 }));
  }
});
