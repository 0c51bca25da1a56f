import type { MouseEvent } from "react";
import { holdsTypedIn } from "../../browser/typedWork";

/** Whether somebody has typed there. The later steps of a wizard stand for what was typed in the former ones. */
export const holdsWork = (place: Element) =>
  holdsTypedIn(place) || place.querySelector(".Mui-completed") !== null;

/**
 * Whether a click beside a dialog or drawer would lose what was typed in it. Takes what the library's `onClose` gets.
 */
export function slippedBeside({ currentTarget }: MouseEvent, reason: string): boolean {
  const place = reason === "backdropClick" && currentTarget.closest(".MuiModal-root");
  return place ? holdsWork(place) : false;
}
