import { useSyncExternalStore } from "react";

export const isWindowVisible = (): boolean => document.visibilityState === "visible";

function follow(onChange: () => void): () => void {
  document.addEventListener("visibilitychange", onChange);
  return () => document.removeEventListener("visibilitychange", onChange);
}

/** Whether somebody can see this tab: it isn't behind others, and its window isn't put away. */
export const useWindowVisible = (): boolean => useSyncExternalStore(follow, isWindowVisible);
