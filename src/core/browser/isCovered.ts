/**
 * Whether a dialog or a menu stands open over the page, also one of the frame around it. What is only kept for its
 * next opening doesn't count.
 */
export const isCovered = (): boolean =>
  document.querySelector(".MuiModal-root:not([aria-hidden=true])") !== null;
