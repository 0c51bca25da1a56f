import { useState } from "react";

export interface OpensBelow {
  /** To be called by the press that opens something below its list; what is open from the start scrolls nothing. */
  show: () => void;
  /** What was pressed last, a new object for each press. */
  opener: { element: Element | null } | undefined;
  /** Leads back there. */
  back: () => void;
}

/** For lists that open something below themselves, in a `BelowList`. */
export function useOpensBelow(): OpensBelow {
  const [opener, setOpener] = useState<OpensBelow["opener"]>();
  return {
    opener,
    show: () => setOpener({ element: document.activeElement }),
    back: () => {
      const element = opener?.element;
      const main = document.querySelector("main");
      const target = element?.isConnected && element !== document.body ? element : main;
      target?.scrollIntoView({ block: target === main ? "start" : "center" });
      if (target instanceof HTMLElement) target.focus({ preventScroll: true });
    },
  };
}
