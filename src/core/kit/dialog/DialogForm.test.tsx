// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { act, renderElement } from "../../testing/renderElement";
import { DialogForm } from "./DialogForm";
import { DialogFrame } from "./DialogFrame";

/**
 * Shared by both tests; the counts below add up over the steps and don't start anew after each
 * one.
 */
const onClose = vi.fn();
const onSubmit = vi.fn();

/**
 * The search field stands first, so it is the one that gets the cursor. It also has no name, and
 * text in it doesn't hold the dialog open, unlike text in `title`.
 */
const dialog = (busy = false) => (
  <DialogFrame title="Nota" busy={busy} onClose={onClose}>
    <DialogForm onSubmit={onSubmit}>
      <input type="search" />
      <input name="title" />
    </DialogForm>
  </DialogFrame>
);

const find = <Found extends Element>(selector: string) => document.querySelector<Found>(selector)!;
const write = (selector: string) =>
  act(async () => {
    const field = find<HTMLInputElement>(selector);
    // React tracks `value` on the element itself. A plain assignment would go through that
    // tracker, and the event below would then look like no change.
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, "value")?.set?.call(field, "x");
    field.dispatchEvent(new Event("input", { bubbles: true }));
  });
const pressBeside = () =>
  act(async () => {
    const beside = find<HTMLElement>(".MuiDialog-container");
    // MUI takes a click as one beside the dialog only if the mouse also went down there, so the
    // click alone would close nothing.
    beside.dispatchEvent(new MouseEvent("mousedown", { bubbles: true }));
    beside.click();
  });
const pressEscape = () =>
  act(async () => {
    find("form").dispatchEvent(new KeyboardEvent("keydown", { key: "Escape", bubbles: true }));
  });
const closings = () => onClose.mock.calls.length;

test("what was typed is lost neither by a click beside the dialog nor while it is sent", async () => {
  const page = await renderElement(dialog());
  await write("[type=search]");
  await pressBeside();
  expect(closings()).toBe(1);

  await write("[name=title]");
  await pressBeside();
  expect(closings()).toBe(1);
  await pressEscape();
  expect(closings()).toBe(2);

  // The same form stays mounted and only `busy` changes: neither Escape nor sending gets through,
  // so the counts stay at 2 and 0.
  await page.render(dialog(true));
  await pressEscape();
  find<HTMLFormElement>("form").requestSubmit();
  expect(closings()).toBe(2);
  expect(onSubmit).not.toHaveBeenCalled();

  await page.render(dialog());
  find<HTMLFormElement>("form").requestSubmit();
  expect(onSubmit).toHaveBeenCalledOnce();
  await page.unmount();
});

test("the cursor goes to the first field, also when the fields come later", async () => {
  const page = await renderElement(
    <DialogFrame title="Nota" onClose={onClose}>
      <DialogForm onSubmit={onSubmit}>Carregando</DialogForm>
    </DialogFrame>,
  );
  // The first drawing had only text, so no field took the cursor. The form tries again after each
  // render until one does.
  await page.render(dialog());
  expect(document.activeElement).toBe(find("[type=search]"));
  await page.unmount();
});
