// @vitest-environment jsdom
import { afterEach, expect, test } from "vitest";
import { dialogFrame, keepPageUntil, mayReload, shownOnce } from "./reloadGuard";
import { beginSaving, holdsTyped } from "./typedWork";

/**
 * Replacing the markup disconnects the fields of the former one, and their edits are dropped at
 * the next check.
 */
const draw = (html: string) => {
  document.body.innerHTML = html;
};
const get = <T extends HTMLElement>(selector: string) => document.querySelector<T>(selector)!;
const fire = (place: Element, name: string) => place.dispatchEvent(new Event(name, { bubbles: true }));

/** As the browser tells of it: the field is entered, changes, and says so. */
function type(selector: string, text: string) {
  const field = get<HTMLInputElement>(selector);
  // Entering the field has its content noted before the change. Without this the earlier text
  // would count as empty, and "Fibra" typed back over "x" would still look like unsaved work.
  fire(field, "focusin");
  field.value = text;
  fire(field, "input");
}
/**
 * The press comes before the click because a checkbox has already changed when its click is heard.
 * For an option in a list, the press notes what the combobox held.
 */
function press(selector: string) {
  fire(get(selector), "pointerdown");
  get(selector).click();
}

// The edits live in the module and outlast a test. An empty page disconnects their fields, so none
// of them holds the page in the next test.
afterEach(() => draw(""));

// Each row gives a name, the markup, what somebody does and whether the page may reload then. The
// field filled by its screen sends no event, so no edit is noted. The option in the list leads to
// its combobox through aria-controls, where "Ana" becomes "Bia".
test.each<[string, string, (() => unknown) | undefined, boolean]>([
  ["an untouched field", `<input value="Fibra">`, undefined, true],
  ["a typed text", `<input value="Fibra">`, () => type("input", "Fibra 600"), false],
  ["a text typed back", `<input value="Fibra">`, () => [type("input", "x"), type("input", "Fibra")], true],
  ["a field that its screen fills", `<input>`, () => Object.assign(get("input"), { value: "x" }), true],
  ["a search", `<input type="search">`, () => type("input", "ana"), true],
  ["a filter", `<div role="search"><input></div>`, () => type("input", "ana"), true],
  ["a search in the page", `<search><input></search>`, () => type("input", "ana"), true],
  ["a switch of a form", `<form><input type="checkbox"></form>`, () => press("input"), false],
  ["a tick in a list", `<table><td><input type="checkbox"></td></table>`, () => press("input"), true],
  [
    "a choice from a list that stands apart",
    `<form><div role="combobox" aria-controls="list">Ana</div></form><ul role="listbox" id="list"><li role="option">Bia</li></ul>`,
    () => [press("li"), get("[role=combobox]").replaceChildren("Bia")],
    false,
  ],
])("%s: the page may reload: %s", (_what, html, act, free) => {
  draw(html);
  act?.();
  expect(mayReload()).toBe(free);
  // Whatever was typed goes with its field.
  draw("");
  expect(mayReload()).toBe(true);
});

test("a dialog holds the page by its form, its steps or its secret, and a question doesn't", () => {
  // The attributes are written out from the exported constants, so that the markup carries the
  // very names that components spread.
  const frame = `data-dialog-frame="${dialogFrame["data-dialog-frame"]}"`;
  const secret = `data-shown-once="${shownOnce["data-shown-once"]}"`;
  const dialogs: [string, boolean][] = [
    ["<form></form>", false],
    [`<input type="radio">`, false],
    [`<p aria-current="step">Revisão</p>`, false],
    [`<code ${secret}>tvx_1</code>`, false],
    ["<button>Excluir</button>", true],
  ];
  // Nobody types in these dialogs: what holds the page is the markup alone, found inside the frame
  // or, for the secret, anywhere in the page.
  for (const [content, free] of dialogs) {
    draw(`<div role="dialog" ${frame}>${content}</div>`);
    expect(mayReload(), content).toBe(free);
  }
});

test("a save counts for what was typed before it, in the form where it began", () => {
  draw(`
    <main>
      <form id="a"><input><button type="button"></button></form>
      <form id="b"><input></form>
      <table><tr><td><button type="button"></button></td></tr></table>
    </main>`);
  type("#a input", "Suporte");
  type("#b input", "Vendas");
  press("#a button");
  // The form is settled here, from the button pressed last. Both texts are old enough to count as
  // saved, but only the one in form a lies within it.
  const saved = beginSaving(false);
  // A deletion in a list saves nothing that stands beside it.
  press("table button");
  // With true the place is the table row, which holds no field. With false the search would climb
  // to main, and this save would clear both forms.
  beginSaving(true)();
  saved();
  expect(mayReload()).toBe(false);
  // The second form held nothing at first, so emptying it leaves no difference, though it was
  // never saved.
  type("#b input", "");
  expect(mayReload()).toBe(true);

  type("#a input", "Suporte 1");
  press("#a button");
  const savedAgain = beginSaving(false);
  // This edit has a higher number than the last one at the start of the save, so the field stays
  // unsaved when the save succeeds.
  type("#a input", "Suporte 12");
  savedAgain();
  expect(mayReload()).toBe(false);
});

test("work under way holds the page; the draft that the browser keeps may be left", async () => {
  let finish = () => {};
  const done = keepPageUntil(
    new Promise<void>((resolve) => {
      finish = resolve;
    }),
  );
  expect(mayReload()).toBe(false);
  finish();
  // Calling finish isn't enough: the count of running work goes down in a later microtask, which
  // this promise waits for.
  await done;
  expect(mayReload()).toBe(true);

  draw("<textarea data-kept-draft></textarea>");
  type("textarea", "Bom dia");
  expect(mayReload()).toBe(false);
  expect(holdsTyped({ drafts: false })).toBe(false);
});
