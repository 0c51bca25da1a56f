/**
 * Browsers count the clicks of a mouse that belong together. Telephones may count each tap as a first one; there, the
 * second comes this soon (in milliseconds) and this near (in pixels, half of what a finger can hit).
 */
const soon = 500;
const near = 24;

const latest = { at: 0, x: 0, y: 0, served: false };
let finger = false;
let keyed = false;

/**
 * To be called by what starts work, opens a dialog or changes a step: the click that led to it has served. The second
 * half of its double click means the same thing, and not what has come to lie under the pointer since.
 */
export function onePress(): void {
  if (!keyed) latest.served = true;
}

function isRepeated({ detail, timeStamp: at, clientX: x, clientY: y }: MouseEvent): boolean {
  if (!finger) return detail > 1;
  return latest.at > 0 && at - latest.at < soon && Math.hypot(x - latest.x, y - latest.y) < near;
}

function consider(event: MouseEvent): void {
  // Keys press buttons without a count.
  if (!event.detail) return;
  const spent = latest.served && isRepeated(event);
  if (event.type === "click") {
    keyed = false;
    Object.assign(latest, { at: event.timeStamp, x: event.clientX, y: event.clientY, served: spent });
  }
  if (!spent) return;
  event.preventDefault();
  event.stopPropagation();
}

if (typeof window !== "undefined") {
  window.addEventListener("pointerdown", ({ pointerType }) => (finger = pointerType === "touch"), true);
  // What a key has started, no click led to.
  window.addEventListener("keydown", () => (keyed = true), true);
  // Selects open when the button goes down, and the focus moves.
  for (const type of ["mousedown", "click", "dblclick"] as const)
    window.addEventListener(type, consider, true);
}
