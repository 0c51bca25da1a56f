import { useEffect, useEffectEvent } from "react";

/**
 * While `active`, a phone's way back calls `close` first, and leaves the page only then. `name` tells apart what may lie
 * over each other.
 */
export function useBackCloses(name: string, active: boolean, close: () => void): void {
  const onBack = useEffectEvent(close);
  useEffect(() => {
    if (!active) return;
    const isOurs = () => Boolean((history.state as Record<string, unknown> | null)?.[name]);
    const enter = () => {
      if (!isOurs()) history.pushState({ ...history.state, [name]: true }, "");
    };
    enter();
    const onPop = () => {
      if (isOurs()) return;
      // What stays open all the same, such as a telephone that rings, has the next way back again.
      enter();
      onBack();
    };
    window.addEventListener("popstate", onPop);
    return () => {
      window.removeEventListener("popstate", onPop);
      if (isOurs()) history.back();
    };
  }, [name, active]);
}
