const isSeen = (element: HTMLElement) => element.checkVisibility({ visibilityProperty: true });

/**
 * Puts the focus where an agent goes on in the open conversation: on the button that takes it, or in the field.
 * Both are marked by `data-next-step`.
 */
export function goToNextStep(): void {
  document.querySelector<HTMLElement>("[data-next-step]:not(:disabled)")?.focus();
}

/** Puts the focus on the list of conversations that is shown. */
export function goToList(): void {
  const entries = document.querySelectorAll<HTMLElement>("[data-row] a[tabindex='0'], [role=tabpanel]");
  const seen = [...entries].filter(isSeen);
  (seen.find((entry) => entry.matches("a")) ?? seen[0])?.focus();
}

/**
 * When what had the focus has left the page, the keyboard goes on among the conversations, and not at the top of
 * the page.
 */
export function goToListWhenLost(): void {
  if (document.activeElement === document.body) goToList();
}
