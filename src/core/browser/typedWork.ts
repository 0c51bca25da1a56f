interface Edit {
  /** What the field held before somebody touched it. */
  before: string;
  /** Later edits have higher numbers. */
  turn: number;
}

/** The fields that somebody has typed or chosen something in since it was last saved. */
const edits = new Map<HTMLElement, Edit>();
/** What untouched fields held when somebody came to them. */
const found = new WeakMap<HTMLElement, string>();
let turn = 0;
/** Where somebody has last pressed a button or a key that starts something. */
let pressed: Element | undefined;

/** What is chosen rather than typed. */
const choices = [
  "select",
  "[role=combobox]",
  ...["checkbox", "radio", "range", "color", "file", "date", "datetime-local", "time"].map(
    (type) => `[type=${type}]`,
  ),
].join();

function contentOf(field: HTMLElement): string {
  if (field instanceof HTMLInputElement && /^(?:checkbox|radio)$/.test(field.type)) return `${field.checked}`;
  return "value" in field ? String(field.value) : (field.textContent ?? "");
}

/** Searches and filters are no work, nor are choices outside a form: those are filters too, or hold at once. */
function isWork(field: HTMLElement): boolean {
  if (field.closest("search, [role=search], [type=search]")) return false;
  return !field.matches(choices) || field.closest("form") !== null;
}

/** A list of choices stands apart from the field that opened it. */
function fieldOf({ target }: Event): HTMLElement | null {
  if (!(target instanceof HTMLElement)) return null;
  const list = target.closest("[role=option]")?.closest("[role=listbox]");
  if (list) {
    const openers = [...document.querySelectorAll<HTMLElement>("[aria-controls]")];
    return openers.find((opener) => opener.getAttribute("aria-controls") === list.id) ?? null;
  }
  return target.closest("input, textarea, select, [contenteditable=true], [role=combobox]");
}

/** Fields change by themselves too, when something was read: what they hold counts from the moment of a touch. */
function noteBefore(event: Event) {
  const field = fieldOf(event);
  if (field && !edits.has(field)) found.set(field, contentOf(field));
}

function noteEdit(event: Event) {
  const field = fieldOf(event);
  if (!field || !isWork(field)) return;
  const before = edits.get(field)?.before ?? found.get(field) ?? "";
  edits.set(field, { before, turn: ++turn });
}

const isStart = (event: Event) =>
  event.type === "click" || (event instanceof KeyboardEvent && ["Enter", " "].includes(event.key));

function notePress(event: Event) {
  if (!isStart(event) || !(event.target instanceof Element)) return;
  if (event.target.closest("[role=option], [aria-expanded=true]")) noteEdit(event);
  // Whoever answers a question goes on with what led to it.
  const dialog = event.target.closest("[role=dialog]");
  if (!dialog || dialog.querySelector("input, textarea, select")) pressed = event.target;
}

/** Runs before the page's own handlers, so that it sees what was there before them. */
function listen(page: Document) {
  // A click comes too late: a tick has changed by then.
  for (const name of ["focusin", "beforeinput", "pointerdown", "keydown"]) {
    page.addEventListener(name, noteBefore, true);
  }
  for (const name of ["keydown", "click"]) page.addEventListener(name, notePress, true);
  for (const name of ["input", "change"]) page.addEventListener(name, noteEdit, true);
}
// Rules are also tested without a page.
if (typeof document !== "undefined") listen(document);

function openEdits(): [HTMLElement, Edit][] {
  for (const field of edits.keys()) if (!field.isConnected) edits.delete(field);
  return [...edits].filter(([field, { before }]) => contentOf(field) !== before);
}

/** Spread on a field or form whose texts the browser keeps by itself, such as the draft of a message or a password. */
export const keptDraft = { "data-kept-draft": true } as const;

/** Whether a field holds what somebody has typed and not saved. Drafts that the browser keeps outlast the page. */
export function holdsTyped({ drafts }: { drafts: boolean }): boolean {
  return openEdits().some(([field]) => drafts || !field.closest("[data-kept-draft]"));
}

/** The same of the fields in one place, such as a dialog. */
export const holdsTypedIn = (place: Element): boolean => openEdits().some(([field]) => place.contains(field));

const areas = "form, [role=dialog], [role=tabpanel], section, main";
const rows = "form, tr, li, article";

/**
 * To be called when a save begins; gives what to call when it has succeeded. What was typed until now in the form,
 * panel or dialog where it was started counts as saved then, of a record in a list only what stands in its own row.
 */
export function beginSaving(ofRow: boolean): () => void {
  const until = turn;
  const open = openEdits();
  const holdsEdit = (area: Element) => open.some(([field]) => area.contains(field));
  let area = pressed?.closest(ofRow ? rows : areas);
  while (area && !ofRow && !holdsEdit(area)) area = area.parentElement?.closest(areas);
  return () => {
    for (const [field, edit] of edits) if (edit.turn <= until && area?.contains(field)) edits.delete(field);
  };
}
