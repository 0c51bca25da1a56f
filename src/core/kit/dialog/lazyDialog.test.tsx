// @vitest-environment jsdom
import { type ComponentType, useState } from "react";
import { expect, test, vi } from "vitest";
import { toastError } from "../../http/toastError";
import { renderElement } from "../../testing/renderElement";
import { lazyDialog } from "./lazyDialog";

// Stands in for the real notice in all three tests, and its calls are counted across them. The
// second test can expect exactly one call because the first causes none.
vi.mock("../../http/toastError", () => ({ toastError: vi.fn() }));

interface Props {
  open: boolean;
  onClose: () => void;
}

function Greeting({ open, onClose }: Props) {
  return open ? (
    <button type="button" onClick={onClose}>
      Fechar
    </button>
  ) : null;
}

/**
 * Holds the open state as a real screen would, and spells it out as text. So "AbrirabertoFechar"
 * reads as opener, open, dialog drawn, while "Abrirfechado" means that the dialog has called
 * `onClose` and shows nothing.
 */
function Screen({ Dialog }: { Dialog: ComponentType<Props> }) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <button type="button" onClick={() => setOpen(true)}>
        Abrir
      </button>
      {open ? "aberto" : "fechado"}
      <Dialog open={open} onClose={() => setOpen(false)} />
    </>
  );
}

test("a dialog is fetched when it is opened, and closes as it wishes", async () => {
  const load = vi.fn(async () => Greeting);
  const page = await renderElement(<Screen Dialog={lazyDialog(load)} />);
  expect(load).not.toHaveBeenCalled();
  await page.press("Abrir");
  await page.press("Fechar");
  expect(page.text()).toBe("Abrirfechado");
});

test("a dialog that can't be fetched closes and says so, and is asked for again", async () => {
  // Only the first load fails. A failure leaves nothing in `ready`, so the second press calls
  // `load` again and gets `Greeting`.
  const load = vi.fn(async () => Greeting).mockRejectedValueOnce(new Error("offline"));
  const page = await renderElement(<Screen Dialog={lazyDialog(load)} />);
  await page.press("Abrir");
  expect(page.text()).toBe("Abrirfechado");
  expect(toastError).toHaveBeenCalledOnce();
  await page.press("Abrir");
  expect(page.text()).toBe("AbrirabertoFechar");
});

/**
 * Lives outside the component so that the test can mend it between two openings. While closed,
 * `Fragile` draws without trouble; it throws only when open with an empty name.
 */
const record = { name: "" };
function Fragile(props: Props) {
  if (props.open && !record.name) throw new Error("a record without a name");
  return <Greeting {...props} />;
}

test("a dialog that can't be drawn closes and says so, and the screen below it stays", async () => {
  // React reports errors thrown while drawing to the console, even when a boundary catches them.
  vi.spyOn(console, "error").mockImplementation(() => undefined);
  const page = await renderElement(<Screen Dialog={lazyDialog(async () => Fragile)} />);
  await page.press("Abrir");
  expect(page.text()).toBe("Abrirfechado");
  expect(toastError).toHaveBeenLastCalledWith("Não foi possível mostrar esta janela.");
  // The component that was fetched is kept, so the second opening draws the same `Fragile`, which
  // now finds a name.
  record.name = "Ana";
  await page.press("Abrir");
  expect(page.text()).toBe("AbrirabertoFechar");
});
