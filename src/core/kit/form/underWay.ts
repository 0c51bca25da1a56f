import type { MouseEvent } from "react";

/** Enter in a field presses the form's button too, and is stopped with it. */
const stop = (event: MouseEvent) => {
  event.preventDefault();
  event.stopPropagation();
};

/** What makes a button do nothing more while its work is under way. A disabled one would lose the focus. */
export const underWay = { "aria-disabled": true, disableRipple: true, onClick: stop } as const;
