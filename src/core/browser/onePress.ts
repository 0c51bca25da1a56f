import { isSign } from "./isSign";

/**
 * Browsers count the clicks of a mouse that belong together. Telephones may count each tap as a first one; there, the
 * second comes this soon (in milliseconds) and this near (in pixels, half of what a finger can hit).
 */
const soon = 500;
const near = 24;
/** Whoever presses a button again while its work runs may go on so for a moment after it is done. */
const impatience = 1000;
/** Later than this after the last press on a working button, somebody means what stands there now. */
const insight = 1500;

interface Click {
  at: number;
  x: number;
  y: number;
  served: boolean;
  /** When a button was pressed last whose work was under way, if it was this click or one that it followed. */
  busyAt: number;
  /** In which dialog or menu it was; null in the page itself, undefined beside what it may have closed. */
  layer: Element | null | undefined;
  /** The address of the screen that it was on. */
  screen: string;
}

const latest: Click = {
  at: 0,
  x: 0,
  y: 0,
  served: false,
  busyAt: Number.NEGATIVE_INFINITY,
  layer: undefined,
  screen: "",
};
let finger = false;
let keyed = false;

/** Where letters were typed last that nothing there had a use for, and when. */
const stray: { on: EventTarget | null; at: number } = { on: null, at: 0 };
const pause = 2000;
/** What is chosen from a list jumps by letter: "nao" for "Não" matches no further than its first one. */
const takesText =
  "input:not([type=checkbox], [type=radio], [type=range]), textarea, select, [contenteditable], [role=combobox], [role=option]";

/**
 * To be called by what starts work or changes a step: the click that led to it has served. The second half of its double
 * click means the same thing, and not what has come to lie under the pointer since. What opens or closes a dialog or a
 * menu, or leads to another screen, needs no call: a second half doesn't reach from one into the next.
 */
export function onePress(): void {
  if (!keyed) latest.served = true;
}

function layerOf({ target }: Event): Click["layer"] {
  if (!(target instanceof Element)) return undefined;
  // Whoever closes a menu by a click beside it may mean the next one for what lies there.
  if (target.matches(".MuiBackdrop-root, .MuiDialog-container")) return undefined;
  return target.closest(".MuiModal-root");
}

/** Whether it is at the place of the latest click, and so few milliseconds after it. */
const follows = ({ timeStamp: at, clientX: x, clientY: y }: MouseEvent, within: number): boolean =>
  latest.at > 0 && at - latest.at < within && Math.hypot(x - latest.x, y - latest.y) < near;

const isRepeated = (event: MouseEvent): boolean => (finger ? follows(event, soon) : event.detail > 1);

/** Whether something else has come to stand there since the latest click. */
const hasChanged = ({ layer, screen }: Pick<Click, "layer" | "screen">): boolean =>
  screen !== latest.screen || (latest.layer !== undefined && layer !== latest.layer);

function consider(event: MouseEvent): void {
  // Keys press buttons without a count.
  if (!event.detail) return;
  const place = { layer: layerOf(event), screen: location.pathname };
  // "Continuar" comes to lie where "Pausar" was.
  const late = event.timeStamp - latest.busyAt < insight && follows(event, impatience);
  const spent = late || (isRepeated(event) && (latest.served || hasChanged(place)));
  if (event.type === "click") {
    keyed = false;
    const { timeStamp: at, clientX: x, clientY: y, target } = event;
    const isBusy = target instanceof Element && target.closest("[data-busy]") !== null;
    const busyAt = isBusy ? at : late ? latest.busyAt : Number.NEGATIVE_INFINITY;
    Object.assign(latest, { at, x, y, served: spent, busyAt, ...place });
  }
  if (!spent) return;
  event.preventDefault();
  event.stopPropagation();
}

function noteLetter(event: KeyboardEvent): void {
  const { target, timeStamp: at } = event;
  if (!isSign(event)) return;
  // Menus jump by letter.
  const isStray = !event.defaultPrevented && target instanceof Element && !target.matches(takesText);
  Object.assign(stray, { on: isStray ? target : null, at });
}

/**
 * Whoever types letters on a button, such as the one that they have just pressed, believes to write in a field. The
 * spaces between their words and the Enter behind them don't press it again.
 */
function considerText(event: KeyboardEvent): void {
  const { key, target, timeStamp: at } = event;
  if ((key !== " " && key !== "Enter") || target !== stray.on || at - stray.at > pause) return;
  event.preventDefault();
  event.stopPropagation();
}

/** A held Enter presses once, as the space bar does, and not what has got the focus since. In a field it writes. */
function considerKey(event: KeyboardEvent): void {
  keyed = true;
  if (!event.repeat || event.key !== "Enter") return;
  if (event.target instanceof Element && event.target.matches("input, textarea, [contenteditable]")) return;
  event.preventDefault();
  event.stopPropagation();
}

if (typeof window !== "undefined") {
  window.addEventListener("pointerdown", ({ pointerType }) => (finger = pointerType === "touch"), true);
  // What a key has started, no click led to.
  window.addEventListener("keydown", considerKey, true);
  window.addEventListener("keydown", noteLetter);
  // The space bar presses when it goes up.
  for (const type of ["keydown", "keyup"] as const) window.addEventListener(type, considerText, true);
  // Selects open when the button goes down, and the focus moves.
  for (const type of ["mousedown", "click", "dblclick"] as const)
    window.addEventListener(type, consider, true);
}
