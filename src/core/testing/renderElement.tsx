/*
 * Mounts a React element in the test's document and returns the means to redraw it, read its text,
 * press its buttons and remove it. Drawing, pressing and removing run inside `act`, so their
 * effects are done before the test goes on.
 */
import { act, type ReactElement } from "react";
import { createRoot } from "react-dom/client";

/** Draws an element for a test, which needs the jsdom environment. */
export async function renderElement(first: ReactElement) {
  (globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean }).IS_REACT_ACT_ENVIRONMENT = true;
  const area = document.body.appendChild(document.createElement("div"));
  const root = createRoot(area);
  const render = (element: ReactElement) => act(async () => root.render(element));
  await render(first);
  return {
    render,
    text: () => area.textContent,
    press: async (name: string) => {
      const buttons = [...area.querySelectorAll("button")];
      // A label wins over the text, the whole name must match, and of equal names the first is
      // pressed.
      const button = buttons.find((one) => (one.ariaLabel ?? one.textContent) === name);
      if (!button) throw new Error(`no button "${name}" among ${buttons.map((one) => one.textContent)}`);
      await act(async () => button.click());
    },
    unmount: () => act(async () => root.unmount()),
  };
}

export { act };
