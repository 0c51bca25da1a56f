import { useEffect } from "react";
import { onePress } from "./onePress";

/** For what opens over the page: the second half of the double click that opened it neither closes it nor uses it. */
export function useOnePress(open: boolean): void {
  useEffect(() => {
    if (open) onePress();
  }, [open]);
}
