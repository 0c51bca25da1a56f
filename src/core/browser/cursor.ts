import { isSign } from "./isSign";

/** What the person who works here has pressed, as long as they have done nothing else since. */
interface Press {
  /** Undefined where the page doesn't see it: on its own address, or on a notice of the desktop. */
  on?: Element;
  byKey: boolean;
  /** What it leads to is on its way, and takes the cursor wherever it is by then. */
  leads: boolean;
  /** The page itself was opened. Letters may be meant for a field of the page before it. */
  opensPage?: boolean;
}

let press: Press | undefined = { byKey: false, leads: false, opensPage: true };
let typedAt = Number.NEGATIVE_INFINITY;

const fields = "input, textarea, select, [contenteditable=true]";
const buttons = "a, button, [role=button], [role^=menuitem], [role=option]";
const shifting = /^(?:Shift|Control|Alt|Meta|CapsLock|NumLock)/;
const leading = /^(?:Tab|Enter|Escape|Home|End|Page|Arrow)/;

/** The fields that had the cursor before, or in which somebody chose its place. */
const entered = new WeakSet<Element>();

function noteKey({ key, target, repeat }: KeyboardEvent): void {
  if (repeat || shifting.test(key)) return;
  const on = target instanceof Element ? target : undefined;
  const inField = on?.matches(fields);
  if (inField) typedAt = performance.now();
  // Menus take these keys without a click.
  if (on?.matches(buttons) && (key === "Enter" || key === " ")) press = { on, byKey: true, leads: false };
  // Letters that no field takes are meant for the one that is awaited, and so is the Enter behind them.
  else if (key === "Enter" && isBeheaded()) return;
  else if (inField || leading.test(key) || press?.opensPage) press = undefined;
}

function noteClick({ type, target, detail, isTrusted }: MouseEvent): void {
  if (!isTrusted || !(target instanceof Element)) return;
  const on = target.closest(buttons);
  const field = target.closest(fields);
  if (field) {
    entered.add(field);
    press = undefined;
  } else if (on && type === "click") {
    press = { on, byKey: detail === 0, leads: false };
    // What is typed next begins anew.
    lostAt = Number.NEGATIVE_INFINITY;
  }
}

/** When a letter was typed last that no field took. */
let lostAt = Number.NEGATIVE_INFINITY;
const breath = 1000;

function noteLost(event: KeyboardEvent): void {
  if (!isSign(event) || event.defaultPrevented) return;
  if (!document.activeElement?.matches(fields)) lostAt = performance.now();
}

/**
 * Whether somebody is in the middle of a sentence whose beginning no field took. Its rest alone may say the opposite, and
 * would go out with the Enter behind it.
 */
export const isBeheaded = (): boolean => performance.now() - lostAt < breath;

/** Whoever comes back to a text writes on behind it; browsers begin before it. Later the cursor stays where it was left. */
function noteFocus({ target }: FocusEvent): void {
  if (!(target instanceof HTMLTextAreaElement) || entered.has(target)) return;
  entered.add(target);
  const { selectionEnd, textLength, scrollHeight } = target;
  if (selectionEnd > 0) return;
  target.setSelectionRange(textLength, textLength);
  target.scrollTop = scrollHeight;
}

// Rules are also tested without a page.
if (typeof document !== "undefined") {
  // They run before the page's own handlers.
  document.addEventListener("keydown", noteKey, true);
  document.addEventListener("focusin", noteFocus, true);
  // By now the letter has led into a field, if it may.
  window.addEventListener("keydown", noteLost);
  for (const name of ["pointerdown", "click"] as const) document.addEventListener(name, noteClick, true);
}

/** Whether the person has pressed something in this page and done nothing since, and the cursor hasn't answered it. */
export const isPressed = (): boolean => press !== undefined && !press.opensPage;

/** Whether that press was a key's. */
export const isPressedByKey = (): boolean => press?.byKey ?? false;

/** Resolves once nobody has typed in a field for so many ms: what opens by itself would take in the rest of a sentence. */
export async function untilTypingRests(pause = 2000): Promise<void> {
  const left = typedAt + pause - performance.now();
  if (left <= 0) return;
  await new Promise((rest) => setTimeout(rest, left));
  return untilTypingRests(pause);
}

/** To be called by a press that leads to a place which isn't there yet, such as a field. */
export function claimCursor(): void {
  press = { byKey: false, ...press, leads: true };
}

/** The same for what has begun to open, whatever was pressed for it; without a press it claims nothing. */
export function claimForPress(): void {
  if (press) press.leads = true;
}

/** To be called when a colleague or the back end changes what is on the screen: nothing that was pressed led to it. */
export function dropClaim(): void {
  press = undefined;
}

/**
 * Moves the cursor to a place that has appeared, if that answers a press: one that leads there, or one on a button that
 * has left the page since. Whoever has gone to another field, a dialog or a menu meanwhile keeps it. Also as a `ref`, in
 * place of `autoFocus`, for what may come late or by itself.
 */
export function takeCursor(place: HTMLElement | null | undefined): void {
  const by = press;
  if (by && place && isBeheaded()) {
    setTimeout(() => press === by && place.isConnected && takeCursor(place), breath);
    return;
  }
  const holder = document.activeElement;
  // In a dialog its frame has the focus when a button with it has left, and not the page.
  if (!press || !place || !(press.leads || holder?.contains(place))) return;
  const layer = holder?.closest(".MuiModal-root");
  if (layer && !layer.contains(place) && !layer.contains(press.on ?? null)) return;
  press = undefined;
  place.focus();
}
