// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { renderElement } from "../../testing/renderElement";
import { ButtonWithSpinner } from "./ButtonWithSpinner";

test("a button whose work is under way keeps the focus, and does nothing more", async () => {
  const onSubmit = vi.fn((event: { preventDefault: () => void }) => event.preventDefault());
  const onClick = vi.fn();
  // Sets `disabled` together with `loading`, as a form might while it saves. In that state the
  // button passes on neither `disabled` nor `onClick`.
  const form = (loading: boolean) => (
    <form onSubmit={onSubmit}>
      <ButtonWithSpinner type="submit" loading={loading} disabled={loading} onClick={onClick}>
        Salvar
      </ButtonWithSpinner>
    </form>
  );
  const page = await renderElement(form(false));
  const button = document.querySelector("button")!;
  button.focus();
  await page.press("Salvar");

  await page.render(form(true));
  expect(document.activeElement).toBe(button);
  // A button with the native attribute can't hold the focus, so the next Tab would lose its place.
  expect(button.disabled).toBe(false);
  await page.press("Salvar");
  // Both counts still stem from the press before loading; this one added neither a click nor a
  // submit.
  expect([onClick.mock.calls.length, onSubmit.mock.calls.length]).toEqual([1, 1]);

  await page.render(form(false));
  await page.press("Salvar");
  expect([onClick.mock.calls.length, onSubmit.mock.calls.length]).toEqual([2, 2]);
  await page.unmount();
});
