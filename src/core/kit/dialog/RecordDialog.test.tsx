// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { z } from "zod";
import { mayReload } from "../../browser/reloadGuard";
import { toastError } from "../../http/toastError";
import { act, renderElement } from "../../testing/renderElement";
import { FormText } from "../form/FormText";
import { RecordDialog } from "./RecordDialog";

// Vitest lifts this above the imports, so the dialog's own modules get the mocked `toastError`
// too.
vi.mock("../../http/toastError", () => ({ toastError: vi.fn() }));

interface Note {
  id: number;
  title: string;
  pinned?: boolean;
}

/**
 * These are the answers when nothing goes wrong; the tests replace single ones with the `Once`
 * variants.
 */
const create = vi.fn(async (title: string): Promise<Note> => ({ id: 7, title }));
const update = vi.fn(async (note: Note) => note);
const upload = vi.fn(async (_id: number) => {});
const read = vi.fn(async (id: number): Promise<Note> => ({ id, title: "Guardada" }));

/**
 * Without `recordId` it writes a new note. `load` is given all the same, since a note created here
 * is read by its new id before the next save.
 */
const dialog = (open: boolean, recordId?: number) => (
  <RecordDialog
    open={open}
    onClose={onClose}
    onSaved={onSaved}
    title="Nota"
    recordId={recordId}
    load={read}
    schema={z.object({ title: z.string().min(3, "Muito curto") })}
    values={(note?: Note) => ({ title: note?.title ?? "" })}
    refusals={{ ERR_TAKEN: "title" }}
    save={async ({ title }, note, keep) => {
      // A created note goes to `keep` before the upload starts. If the upload fails, the next try
      // gets a `note` and updates it.
      const { id } = note ? await update({ ...note, title }) : keep(await create(title));
      await upload(id);
    }}
  >
    {({ control, record, keep }) => (
      <>
        <FormText control={control} name="title" label="Título" />
        <button type="button" onClick={() => record && keep({ ...record })}>
          Remover arquivo
        </button>
      </>
    )}
  </RecordDialog>
);
const onClose = vi.fn();
const onSaved = vi.fn();

const field = () => document.querySelector<HTMLInputElement>("input[name=title]");
/** Checks and requests answer a moment later. */
const settle = () => act(async () => void (await new Promise((resolve) => setTimeout(resolve))));
/**
 * The wait lets the schema check and the mocked requests finish before anything is expected.
 */
const press = async (text: string) => {
  const buttons = [...document.querySelectorAll("button")];
  await act(async () => buttons.find(({ textContent }) => textContent === text)?.click());
  await settle();
};
const write = (text: string) =>
  act(async () => {
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, "value")?.set?.call(field(), text);
    field()?.dispatchEvent(new Event("input", { bubbles: true }));
  });

test("a new record whose later step failed is changed by the next save, on top of what others have changed", async () => {
  const page = await renderElement(dialog(true));
  expect(document.activeElement).toBe(field());
  expect(mayReload()).toBe(false);

  // Two letters, while the schema asks for three, so the save is never reached.
  await write("Oi");
  await press("Salvar");
  expect(document.body.textContent).toContain("Muito curto");
  expect(create).not.toHaveBeenCalled();

  await write("Olá a todos");
  // `refusals` assigns this word to `title`, so the message goes to the field and no toast
  // appears.
  create.mockRejectedValueOnce({ response: { status: 400, data: { error: "ERR_TAKEN" } } });
  await press("Salvar");
  expect(document.querySelector(".Mui-error")?.textContent).toContain("Título");
  expect(toastError).not.toHaveBeenCalled();

  // `create` succeeds and only the upload fails: the list hears of note 7 as new, while the dialog
  // stays open with its text.
  upload.mockRejectedValueOnce(new Error("Falhou"));
  await press("Salvar");
  expect(toastError).toHaveBeenCalledOnce();
  expect(onClose).not.toHaveBeenCalled();
  expect(onSaved).toHaveBeenLastCalledWith({ id: 7, title: "Olá a todos" }, true);
  expect(field()?.value).toBe("Olá a todos");

  read.mockResolvedValueOnce({ id: 7, title: "De um colega", pinned: true });
  await press("Salvar");
  expect(onClose).toHaveBeenCalledOnce();
  expect(create).toHaveBeenCalledTimes(2);
  expect(update).toHaveBeenLastCalledWith({ id: 7, title: "De um colega", pinned: true });

  // Closing unmounts the form together with the note it kept, so the next opening begins empty.
  await page.render(dialog(false));
  expect(mayReload()).toBe(true);
  await page.render(dialog(true));
  expect(field()?.value).toBe("");
  await page.unmount();
});

test("a stored record has fields only once it has arrived", async () => {
  read.mockRejectedValueOnce(new Error("Falhou"));
  const page = await renderElement(dialog(true, 4));
  await settle();
  expect(field()).toBeNull();
  await press("Tentar novamente");
  expect(field()?.value).toBe("Guardada");
  await page.unmount();
});

test("an edit is saved on top of what others have changed, and its fields are locked meanwhile", async () => {
  const page = await renderElement(dialog(true, 4));
  await settle();
  await write("Editada");
  // `dispatchEvent` gives false when a listener has cancelled the event, so this tells whether the
  // field would still accept typing.
  const takesText = () =>
    field()?.dispatchEvent(new InputEvent("beforeinput", { bubbles: true, cancelable: true }));
  expect(takesText()).toBe(true);
  // What is done to the record beside the form saves none of its fields.
  await press("Remover arquivo");

  // The title was changed on both sides, from "Guardada" to "Editada" here, and the typed one
  // wins. `pinned` was changed only by the colleague and stays.
  read.mockResolvedValueOnce({ id: 4, title: "De um colega", pinned: true });
  // Keeps the save pending until `answer()` is called, so the lock can be looked at in between.
  let answer = () => {};
  update.mockImplementationOnce((note) => new Promise((resolve) => (answer = () => resolve(note))));
  await press("Salvar");
  expect(takesText()).toBe(false);
  // The field refuses input without being disabled.
  expect(field()?.disabled).toBe(false);
  await act(async () => answer());
  await settle();
  expect(update).toHaveBeenLastCalledWith({ id: 4, title: "Editada", pinned: true });
  // What the list gets is put together from the fresh reading and the saved values, not from the
  // answer of `update`.
  expect(onSaved).toHaveBeenLastCalledWith({ id: 4, title: "Editada", pinned: true }, false);

  // `onClose` is a mock, so the form is still there after the save. This time the reading before
  // the save fails, and the 404 reaches the toast as an error with a readable message.
  read.mockRejectedValueOnce({ response: { status: 404, data: { error: "ERR_NOT_FOUND" } } });
  await press("Salvar");
  expect(vi.mocked(toastError).mock.lastCall?.[0]).toMatchObject({
    message: "Este registro não existe mais.",
  });
  await page.unmount();
});
