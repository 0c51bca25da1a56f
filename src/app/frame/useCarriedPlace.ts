import { useLayoutEffect, useState } from "react";

const slotId = "attendance-sound-slot";

/**
 * An element that stands in the app bar, or in the slot that an attendance screen offers. It is carried over
 * whole: what is drawn into it goes on, whether a call, a sound or a list.
 */
export function useCarriedPlace(home: HTMLElement | null, inSlot: boolean): HTMLElement {
  const [place] = useState(() => {
    const element = document.createElement("div");
    element.style.display = "contents";
    return element;
  });

  useLayoutEffect(() => {
    const settle = () => {
      const target = (inSlot && document.getElementById(slotId)) || home;
      if (target && place.parentElement !== target) target.append(place);
    };
    settle();
    if (!inSlot) return;
    // Screens draw their slot late, and anew.
    const observer = new MutationObserver(settle);
    observer.observe(document.body, { childList: true, subtree: true });
    return () => observer.disconnect();
  }, [home, place, inSlot]);

  return place;
}
