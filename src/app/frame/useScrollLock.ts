import { useEffect } from "react";

/** Keeps a phone from scrolling the page behind a screen that fills the window. */
export function useScrollLock(locked: boolean): void {
  useEffect(() => {
    if (!locked || !window.matchMedia("(max-width: 900px)").matches) return;
    const root = document.documentElement.style;
    const page = document.body.style;
    const former = {
      root: root.overflow,
      page: { overflow: page.overflow, position: page.position, width: page.width },
    };
    root.overflow = "hidden";
    Object.assign(page, { overflow: "hidden", position: "fixed", width: "100%" });
    return () => {
      root.overflow = former.root;
      Object.assign(page, former.page);
    };
  }, [locked]);
}
