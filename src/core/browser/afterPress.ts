let pressed = false;
if (typeof window !== "undefined") {
  // A finger's tap comes as these too, and only they move the focus.
  const note = ({ type }: Event) => {
    pressed = type === "mousedown";
  };
  window.addEventListener("mousedown", note, true);
  window.addEventListener("mouseup", note, true);
}

/**
 * Does what may move things on the screen, but not between the press and the release of a button: what was pressed
 * would be elsewhere by then, and the click would be lost.
 */
export function afterPress(work: () => void): void {
  // The click follows right after the release.
  if (pressed) window.addEventListener("mouseup", () => setTimeout(work), { once: true });
  else work();
}
