import { useSyncExternalStore } from "react";

/**
 * The width there is for the screen. Zooming in with two fingers shows a part of the page and leaves its
 * width as it is.
 */
export function usableWidth({ innerWidth, visualViewport }: Pick<Window, "innerWidth" | "visualViewport">) {
  if (!visualViewport) return innerWidth;
  return Math.min(innerWidth, Math.round(visualViewport.width * (visualViewport.scale || 1)));
}

function follow(onChange: () => void): () => void {
  window.addEventListener("resize", onChange);
  window.addEventListener("orientationchange", onChange);
  window.visualViewport?.addEventListener("resize", onChange);
  return () => {
    window.removeEventListener("resize", onChange);
    window.removeEventListener("orientationchange", onChange);
    window.visualViewport?.removeEventListener("resize", onChange);
  };
}

export const useUsableWidth = (): number => useSyncExternalStore(follow, () => usableWidth(window));
