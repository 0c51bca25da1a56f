import { claimCursor, dropClaim, isPressed, isPressedByKey, takeCursor } from "../../core/browser/cursor";

const isSeen = (element: HTMLElement) => element.checkVisibility({ visibilityProperty: true });

/**
 * Leads a press on to where an agent goes on in the open conversation: into the field, or to the button that takes it.
 * Both are marked by `data-next-step`. Only keys lead to the button: whoever came with the mouse reads first, and scrolls
 * with the space bar.
 */
export function goToNextStep(): void {
  const step = document.querySelector<HTMLElement>("[data-next-step]:not(:disabled)");
  const reads = !isPressedByKey() && !step?.matches("textarea");
  takeCursor(reads ? document.getElementById("messagesList") : step);
}

/**
 * To be called by a press that sends something to the customer, or calls them: on its button, every space of what is
 * typed next would do so again.
 */
export function writeOn(): void {
  // The menu or dialog that led here gives the focus back to its button first.
  setTimeout(() => {
    const field = document.querySelector<HTMLElement>("textarea[data-next-step]:not(:disabled)");
    const place = field ?? (isPressedByKey() ? null : document.getElementById("messagesList"));
    if (!place || document.activeElement?.closest(".MuiModal-root")) return;
    claimCursor();
    takeCursor(place);
  });
}

function shownList() {
  const seen = [
    ...document.querySelectorAll<HTMLElement>("[data-row] a[tabindex='0'], [role=tabpanel]"),
  ].filter(isSeen);
  const row = seen.find((entry) => entry.matches("a"));
  return { row, list: row?.closest("ul") ?? seen[0] };
}

/** Puts the focus on the list of conversations that is shown. */
export function goToList(): void {
  const { row, list } = shownList();
  (row ?? list)?.focus();
}

/**
 * When what had the focus has left the page, the keyboard goes on among the conversations, and not at the top of the
 * page. Unless a press led there, the list itself has the focus: keys that were meant for the former conversation open
 * no other.
 */
export function goToListWhenLost(): void {
  if (document.activeElement !== document.body) return;
  const { row, list } = shownList();
  // The row may leave as well, and the next one takes it over for the same press.
  if (isPressed() && row) row.focus();
  else list?.focus({ preventScroll: true });
}

/** The same after what nobody here has pressed. */
export function restOnList(): void {
  dropClaim();
  goToListWhenLost();
}
