import { holdsTypedIn } from "../../browser/typedWork";

/** Spread on a dialog, or on a part of it, that holds changes which no field shows. */
export const unsaved = { "data-unsaved": true } as const;

/** The later steps of a wizard stand for what was typed in the former ones. */
const work = ".Mui-completed, [data-unsaved], [data-shown-once]";

/** Whether closing a dialog or drawer by mistake would lose something: what was typed, or what is shown only once. */
export const holdsWork = (place: Element): boolean =>
  holdsTypedIn(place) || place.querySelector(work) !== null;
