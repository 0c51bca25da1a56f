import { useState } from "react";
import { useLocation } from "react-router";

/** The button on which a popover hangs. Whoever goes to another screen leaves it behind. */
export function useAnchor() {
  const { pathname } = useLocation();
  const [held, setHeld] = useState<{ element: HTMLElement; pathname: string } | null>(null);
  if (held && held.pathname !== pathname) setHeld(null);
  return {
    anchor: held?.element ?? null,
    open: ({ currentTarget }: { currentTarget: HTMLElement }) =>
      setHeld({ element: currentTarget, pathname }),
    close: () => setHeld(null),
  };
}
