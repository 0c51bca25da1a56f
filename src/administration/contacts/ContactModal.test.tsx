// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { api } from "../../core/http/api";
import { act, renderElement } from "../../core/testing/renderElement";
import { ContactModal } from "./ContactModal";
import type { Contact } from "./contact";

const record = {
  id: 4,
  name: "Lia Matos",
  number: "5575999990000",
  email: null,
  remoteJid: "5575999990000@s.whatsapp.net",
  disableBot: false,
  extraInfo: [{ id: 9, name: "Plano", value: "500 Mega" }],
} as Contact;

/**
 * The checkboxes are left out, so an empty list means that no text field has been drawn yet.
 */
const fields = () => [...document.querySelectorAll<HTMLInputElement>("form input:not([type=checkbox])")];
const button = (text: string) =>
  [...document.querySelectorAll("button")].find(({ textContent }) => textContent === text);
/** Checks and requests answer a moment later. */
const settle = () => act(async () => void (await new Promise((resolve) => setTimeout(resolve))));
const press = async (text: string) => {
  // A button that is not found is skipped by `?.`, so a wrong text shows up only at a later
  // expectation.
  await act(async () => button(text)?.click());
  await settle();
};
const write = (field: HTMLInputElement, text: string) =>
  act(async () => {
    // React notes the value that is set on the element itself, and a plain assignment would update
    // that note and hide the change; the prototype's setter goes round it, so the event below
    // reaches `onChange`.
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, "value")?.set?.call(field, text);
    field.dispatchEvent(new Event("input", { bubbles: true }));
  });

test("a contact can be saved once it has been read, and a refused save keeps what was typed", async () => {
  const get = vi.spyOn(api, "get").mockRejectedValueOnce(new Error("Falhou"));
  // The first save fails and the later ones succeed, which lets one dialog go through both.
  const put = vi.spyOn(api, "put").mockRejectedValueOnce(new Error("Recusado")).mockResolvedValue({});
  const onClose = vi.fn();
  await renderElement(<ContactModal open contactId={4} onClose={onClose} />);
  await settle();
  expect(fields()).toHaveLength(0);

  // Set before the press, because the retry needs an answer that succeeds.
  get.mockResolvedValue({ data: record });
  await press("Tentar novamente");
  const value = fields().find((field) => field.value === "500 Mega");
  await write(value!, "700 Mega");
  await press("Salvar");
  expect(onClose).not.toHaveBeenCalled();
  expect(value?.value).toBe("700 Mega");

  await press("Salvar");
  expect(onClose).toHaveBeenCalled();
  // Keys that are `undefined` count as absent in this comparison, so the body may leave `birthday`
  // out.
  expect(put).toHaveBeenLastCalledWith("/contacts/4", {
    ...record,
    birthday: undefined,
    extraInfo: [{ id: 9, name: "Plano", value: "700 Mega" }],
  });
});
