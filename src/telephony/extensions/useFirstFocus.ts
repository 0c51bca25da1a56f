import { useEffect, useRef } from "react";

/** Puts the keyboard into a form as it opens, once the menu that opened it has given the focus back. */
export function useFirstFocus() {
  const field = useRef<HTMLInputElement>(null);
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus());
    return () => clearTimeout(timer);
  }, []);
  return field;
}
