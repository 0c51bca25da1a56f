import { useRef } from "react";
import { isWorking } from "../../browser/reloadGuard";
import { holdsTypedIn } from "../../browser/typedWork";
import { useAsk } from "./useAsk";

/**
 * For a form beside its list, in which another record is to take the place of the present one: the `ref` of its area, and
 * what answers whether that may be done. It asks when something was typed there that isn't being saved.
 */
export function useReplacing(loss: string) {
  const area = useRef<HTMLDivElement>(null);
  const ask = useAsk();
  const mayReplace = async () => {
    const loses = area.current !== null && !isWorking() && holdsTypedIn(area.current);
    return !loses || ask("Descartar alterações?", loss);
  };
  return [area, mayReplace] as const;
}
