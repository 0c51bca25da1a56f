import { useEffect } from "react";
import { keepPageWhile } from "./reloadGuard";

/** Keeps the page from reloading by itself while this is true: somebody has typed what a reload would throw away. */
export function useKeepPage(typed: boolean): void {
  useEffect(() => (typed ? keepPageWhile(() => true) : undefined), [typed]);
}
