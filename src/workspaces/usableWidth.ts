import { useSyncExternalStore } from "react";

/**
 * The width there is for the screen. Zooming in with two fingers shows a part of the page and leaves its
 * width as it is.
 */
export function usableWidth({ innerWidth, visualViewport }: Pick<Window, "innerWidth" | "visualViewport">) {
  if (!visualViewport) return innerWidth;
  return Math.min(innerWidth, Math.round(visualViewport.width * (visualViewport.scale || 1)));
}

/** A phone, also one that lies on its side, has the attendance's look of its own. */
export const isPhoneWide = (width: number): boolean => width <= 960;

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

/**
 * What a phone's keyboard leaves of the window: some browsers lay it over the page and only move what is seen. Texts,
 * as stores compare them.
 */
function visibleArea(): string {
  const { innerHeight, visualViewport: view } = window;
  if (!view || Math.abs((view.scale || 1) - 1) > 0.01 || innerHeight - view.height < 80) return "";
  return `${Math.round(view.height)} ${Math.round(view.offsetTop)}`;
}

function followArea(onChange: () => void): () => void {
  const unfollow = follow(onChange);
  window.visualViewport?.addEventListener("scroll", onChange);
  return () => {
    unfollow();
    window.visualViewport?.removeEventListener("scroll", onChange);
  };
}

/** The style of a page that fits above the keyboard; nothing while there is none. */
export function useAboveKeyboard(): { height: string; translate: string } | undefined {
  const [height, top] = useSyncExternalStore(followArea, visibleArea).split(" ");
  return height ? { height: `${height}px`, translate: `0 ${top}px` } : undefined;
}
