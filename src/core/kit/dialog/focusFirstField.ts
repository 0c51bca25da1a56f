const fields = "input, textarea, [role=combobox]";

const canBegin = (field: HTMLElement) =>
  !(field instanceof HTMLInputElement) ||
  !(["hidden", "file"].includes(field.type) || field.readOnly || (field.type === "radio" && !field.checked));

/** Puts the cursor into a form's first field, unless it is in the dialog already. Answers whether it is there now. */
export function focusFirstField(form: HTMLElement | null): boolean {
  if (!form) return false;
  const focused = document.activeElement;
  const dialog = form.closest("[role=dialog]") ?? form;
  if (focused && focused !== dialog && dialog.contains(focused)) return true;
  // A field that is out of sight or disabled takes no cursor.
  return [...form.querySelectorAll<HTMLElement>(fields)].filter(canBegin).some((field) => {
    field.focus();
    return document.activeElement === field;
  });
}
