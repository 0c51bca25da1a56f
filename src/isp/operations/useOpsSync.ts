import { useEffect, useRef } from "react";
import type { Reload } from "../../core/data/reload";
import { useSave } from "../../core/data/useSave";
import { toast } from "../../core/notify/toast";
import { type PortfolioName, synchronize } from "./portfolioService";

/** Has the back end copy a list from the ERP anew, and reads it when there may be something to see. */
export function useOpsSync(name: PortfolioName, reload: Reload) {
  const { saving: busy, run } = useSave();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    busy,
    run: () =>
      void run(async () => {
        await synchronize(name);
        toast.info("Atualização iniciada. Os dados atualizam sozinhos em instantes.");
        clearTimeout(timer.current);
        timer.current = setTimeout(reload, 5000, "background");
      }),
  };
}
