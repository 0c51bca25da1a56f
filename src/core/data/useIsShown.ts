import { useCallback, useEffect, useRef } from "react";

/** Tells whether the component still stands on the screen, for what is left to do once a slow answer is there. */
export function useIsShown(): () => boolean {
  const shown = useRef(false);
  useEffect(() => {
    shown.current = true;
    return () => {
      shown.current = false;
    };
  }, []);
  return useCallback(() => shown.current, []);
}
