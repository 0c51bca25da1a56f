/** The second click of a double click comes this soon, and this near. */
const soon = 500;
const near = 10;

interface Press {
  at: number;
  x: number;
  y: number;
}

let latest: Press | undefined;
let served: Press | undefined;

/**
 * To be called by what sends or starts something: the click that led to it has served. Its double click's second half
 * means the same thing, and not what has come to lie under the pointer since.
 */
export function onePress(): void {
  served = latest;
}

function consider(event: MouseEvent): void {
  const { type, detail, timeStamp: at, clientX: x, clientY: y } = event;
  // Keys press buttons without a place.
  if (!detail) return;
  const again =
    served !== undefined &&
    at - served.at < (detail > 1 ? 2 * soon : soon) &&
    Math.hypot(x - served.x, y - served.y) < near;
  if (again) {
    event.preventDefault();
    event.stopPropagation();
  } else if (type === "click") {
    latest = { at, x, y };
    served = undefined;
  }
}

/** What a key has started, no click led to. */
const forget = () => {
  latest = undefined;
};

/** Watches the page's clicks for as long as a composer stands in it. */
export function followClicks(): () => void {
  window.addEventListener("click", consider, true);
  window.addEventListener("dblclick", consider, true);
  window.addEventListener("keydown", forget, true);
  return () => {
    window.removeEventListener("click", consider, true);
    window.removeEventListener("dblclick", consider, true);
    window.removeEventListener("keydown", forget, true);
  };
}
