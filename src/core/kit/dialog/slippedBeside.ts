import type { MouseEvent } from "react";
import { holdsWork } from "./holdsWork";

/** Whether a click beside a dialog or drawer would lose something. Takes what the library's `onClose` gets. */
export function slippedBeside({ currentTarget }: MouseEvent, reason: string): boolean {
  const place = reason === "backdropClick" && currentTarget.closest(".MuiModal-root");
  return place ? holdsWork(place) : false;
}
