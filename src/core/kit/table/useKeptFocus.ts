import { type RefObject, useEffect, useRef } from "react";

/**
 * When the row in which somebody works is deleted, the keyboard goes on from its list, not from the page's top. Spread on
 * the list, which `area` holds and which can have the focus.
 */
export function useKeptFocus(area: RefObject<HTMLElement | null>, records: unknown) {
  const focused = useRef(false);
  useEffect(() => {
    if (focused.current && document.activeElement === document.body) area.current?.focus();
  }, [area, records]);
  return {
    onFocus: () => {
      focused.current = true;
    },
    onBlur: () => {
      focused.current = false;
    },
  };
}
