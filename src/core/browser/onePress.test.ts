// @vitest-environment jsdom
import { afterEach, expect, test, vi } from "vitest";
import { claimCursor, takeCursor } from "./cursor";
import { onePress } from "./onePress";

interface Press {
  by?: "mouse" | "touch" | "key";
  /** What the browser counts; a key's presses have no count. */
  count?: number;
  /**
   * Milliseconds added to the clock for the time stamp of each event of this press, so it counts
   * from the start of the test, not from the press before.
   */
  at?: number;
  x?: number;
  /** Whether the press starts something. */
  starts?: boolean;
  /** In a menu that stands over the page, or beside it, where a press closes it. */
  menu?: "in" | "beside";
  /** Leads to another screen. */
  leads?: boolean;
  /** Its button shows that the work of a former press is under way. */
  busy?: boolean;
}

/**
 * One element serves all presses, so two presses "in" the menu share the same layer although each
 * has a new button.
 */
const menu = document.createElement("div");
menu.className = "MuiModal-root";

let heard: string[] = [];
/**
 * Each test that presses moves it on by 10 s, which keeps its presses apart in time from those of
 * the tests before.
 */
let clock = 0;
afterEach(() => {
  heard = [];
  document.body.replaceChildren();
});

/** Presses a button as a browser tells it, and answers whether the button heard of it. */
function press({
  by = "mouse",
  count = 1,
  at = 0,
  x = 0,
  starts = false,
  menu: place,
  leads,
  busy,
}: Press): boolean {
  const button = document.createElement("button");
  if (busy) button.dataset.busy = "center";
  if (place === "beside") button.className = "MuiBackdrop-root";
  menu.replaceChildren(button);
  document.body.replaceChildren(place ? menu : button);
  heard = [];
  // A press counts as heard if even one of the three arrives, so false means that the button got
  // none of them.
  for (const type of ["mousedown", "click", "dblclick"])
    button.addEventListener(type, () => heard.push(type));
  button.addEventListener("click", () => starts && onePress());
  button.addEventListener("click", () => leads && history.pushState(null, "", `/tickets/${clock}`));
  const tell = (event: Event) => {
    // An event's own time stamp can't be set through its constructor; a property on the object
    // itself hides the inherited one.
    Object.defineProperty(event, "timeStamp", { value: clock + at });
    button.dispatchEvent(event);
  };
  // Browsers give a click that a key caused a detail of 0, and noteClick in cursor.ts tells the
  // two apart by the same sign.
  const init = { bubbles: true, cancelable: true, clientX: x, detail: by === "key" ? 0 : count };
  if (by === "key") tell(new KeyboardEvent("keydown", { bubbles: true, key: "Enter" }));
  else {
    // Here only this event says whether a finger or a mouse pressed; the mouse events after it
    // look the same for both.
    tell(new PointerEvent("pointerdown", { bubbles: true, pointerType: by }));
    tell(new MouseEvent("mousedown", init));
  }
  tell(new MouseEvent("click", init));
  if (count === 2) tell(new MouseEvent("dblclick", init));
  return heard.length > 0;
}

const touch = { by: "touch" } as const;
const key = { by: "key" } as const;

// Where `at` is left out, presses share one moment and differ by count or place. Taps all carry a
// count of 1: one 300 ms later and 9 px away is swallowed, while one after 600 ms, or 48 px away,
// is heard. In the row with the busy button, the presses 700 and 1400 ms after the busy one are
// swallowed, and the one after 2100 ms is heard.
test.each<[string, Press[], boolean[]]>([
  ["a double click does once what it starts", [{ starts: true }, { count: 2 }], [true, false]],
  ["however slow somebody's double click is", [{ starts: true }, { count: 2, at: 900 }], [true, false]],
  [
    "impatient clicks count as one",
    [{ starts: true }, { count: 2 }, { count: 3 }, {}],
    [true, false, false, true],
  ],
  [
    "who goes on pressing while the work runs doesn't press what takes the button's place",
    [{ starts: true }, { busy: true, at: 700 }, { at: 1400 }, { at: 2100 }, { at: 2800 }],
    [true, true, false, false, true],
  ],
  ["quick clicks on different things all run", [{ starts: true }, { at: 80, x: 60 }], [true, true]],
  ["what a click opens doesn't take its second half", [{}, { menu: "in", count: 2 }], [true, false]],
  ["nor does the screen to which it leads", [{ leads: true }, { count: 2 }], [true, false]],
  ["nor does what lies under a closed dialog", [{ menu: "in" }, { count: 2 }], [true, false]],
  [
    "a click beside a menu closes it, and the next one counts",
    [{ menu: "beside" }, { count: 2 }],
    [true, true],
  ],
  ["a menu's own buttons take each click", [{ menu: "in" }, { menu: "in", count: 2 }], [true, true]],
  ["the keys of a dial pad take each click", [{}, { count: 2 }, { count: 3 }], [true, true, true]],
  ["a double click may have a purpose", [{}, { count: 2, starts: true }, { count: 3 }], [true, true, false]],
  [
    "a telephone counts no taps",
    [
      { ...touch, starts: true },
      { ...touch, at: 300, x: 9 },
    ],
    [true, false],
  ],
  [
    "later taps run",
    [
      { ...touch, starts: true },
      { ...touch, at: 600 },
    ],
    [true, true],
  ],
  [
    "taps elsewhere run",
    [
      { ...touch, starts: true },
      { ...touch, at: 100, x: 48 },
    ],
    [true, true],
  ],
  [
    "keys press as often as somebody wants",
    [{ ...key, starts: true }, key, { ...key, starts: true }],
    [true, true, true],
  ],
  ["what a key starts takes no click away", [{}, { ...key, starts: true }, { count: 2 }], [true, true, true]],
])("%s", (_, presses, expected) => {
  clock += 10_000;
  // The order matters: each press meets what the earlier ones have left behind.
  expect(presses.map(press)).toEqual(expected);
});

test("work that one press starts in turn takes away no later press", () => {
  clock += 10_000;
  press({ starts: true });
  // These calls come outside of any event, as from work that goes on after its click.
  onePress();
  onePress();
  expect(press({ at: 50 })).toBe(true);
});

test.each([
  ["button", true],
  ["li", true],
  ["textarea", false],
])("a held Enter on a %s presses it once: %s", (name, once) => {
  const element = document.createElement(name);
  document.body.append(element);
  element.addEventListener("keydown", () => heard.push("keydown"));
  const tell = (repeat: boolean) =>
    element.dispatchEvent(
      new KeyboardEvent("keydown", { key: "Enter", repeat, bubbles: true, cancelable: true }),
    );
  // dispatchEvent answers false once a cancelable event has been prevented. A textarea needs the
  // repeated Enter for its new lines, so there both answers are true.
  expect([tell(false), tell(true)]).toEqual([true, !once]);
  // Preventing the repeat isn't enough: it must not reach the element's own handler either.
  expect(heard).toHaveLength(once ? 1 : 2);
});

test.each([
  ["button", ["a", " ", "o", "Enter"], ["a", "o"]],
  ["button", [" ", "Enter"], [" ", "Enter"]],
  // It jumps by letter.
  ["menu", ["a", "Enter"], ["a", "Enter"]],
  ["option", ["n", "a", "Enter"], ["n", "a", "Enter"]],
  ["textarea", ["a", " ", "Enter"], ["a", " ", "Enter"]],
])("a text that is typed on a %s doesn't press it: %s", (name, keys, expected) => {
  const element = document.createElement(name);
  element.role = name;
  document.body.append(element);
  element.addEventListener("keydown", (event) => {
    heard.push(event.key);
    // A key that was prevented also counts as taken in noteLost, so a letter that moves the menu
    // isn't lost typing.
    if (name === "menu") event.preventDefault();
  });
  for (const key of keys)
    element.dispatchEvent(new KeyboardEvent("keydown", { key, bubbles: true, cancelable: true }));
  expect(heard).toEqual(expected);
});

test("a field that comes while somebody types takes no text without its beginning", () => {
  // cursor.ts measures with performance.now and waits with setTimeout, so both have to run on the
  // same faked clock.
  vi.useFakeTimers({ toFake: ["setTimeout", "performance"] });
  const type = (key: string) =>
    document.body.dispatchEvent(new KeyboardEvent("keydown", { key, bubbles: true, cancelable: true }));
  const field = document.createElement("textarea");
  document.body.append(field);
  claimCursor();
  for (const key of "não") type(key);
  takeCursor(field);
  vi.advanceTimersByTime(600);
  // The first letters were lost at 0 ms, so takeCursor tries again at 1000. These come at 600,
  // which makes that try wait until 2000. Their Enter would drop the claim in noteKey if
  // isBeheaded didn't hold.
  for (const key of ["t", "e", "m", "Enter"]) type(key);
  vi.advanceTimersByTime(600);
  expect(document.activeElement).toBe(document.body);
  // This leads from 1200 to 2700 ms, past the try at 2000, when the last letter is 1400 ms old and
  // the field may take the cursor.
  vi.advanceTimersByTime(1500);
  expect(document.activeElement).toBe(field);
  vi.useRealTimers();
});
