/** A year of two digits, which browsers take for one of the first century: "26" is 2026, and "85" is 1985. */
export const withWholeYear = (day: string): string =>
  day.replace(/^00(\d\d)-/, (_all, year) => `${Number(year) < 69 ? "20" : "19"}${year}-`);

const setValue = (field: HTMLInputElement, value: string) =>
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, "value")?.set?.call(field, value);

/** Finishes the years that were typed with two digits, in every field for a day or a moment. */
export function finishYears(): void {
  const finish = ({ target }: Event) => {
    if (!(target instanceof HTMLInputElement) || !target.type.startsWith("date")) return;
    const day = withWholeYear(target.value);
    if (day === target.value) return;
    // As if it had been typed: the field's own handlers hear of it.
    setValue(target, day);
    target.dispatchEvent(new Event("input", { bubbles: true }));
  };
  addEventListener("focusout", finish, { capture: true });
  // This key sends the form while the field still has the cursor.
  addEventListener("keydown", (event) => event.key === "Enter" && finish(event), { capture: true });
}
