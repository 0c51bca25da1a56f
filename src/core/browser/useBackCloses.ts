import { useEffect, useEffectEvent } from "react";
import { coverPage } from "./wayBack";

/** While `active`, the way back calls `close` in place of leaving the page. What opened last comes first. */
export function useBackCloses(active: boolean, close: () => void): void {
  const onBack = useEffectEvent(close);
  useEffect(() => (active ? coverPage(() => onBack()) : undefined), [active]);
}
