import { useEffect } from "react";
import { keepPageWhile } from "./reloadGuard";

/** Keeps the page from reloading by itself while this is true, for what somebody changed and no field shows. */
export function useKeepPage(typed: boolean): void {
  useEffect(() => (typed ? keepPageWhile(() => true) : undefined), [typed]);
}
