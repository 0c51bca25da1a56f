import { useState } from "react";
import { useLocation, useNavigate } from "react-router";
import { onePress } from "../../core/browser/onePress";
import { stepBack } from "../../core/browser/wayBack";
import type { AttendanceEntry } from "../useWorkspaceSection";
import { type ClientPanelState, closedPanel } from "../velora/clientPanel";

/** What stands beside a conversation: one of its own panels, or else the customer's. */
export interface SidePanels {
  side: "contact" | "search" | null;
  client: ClientPanelState;
}

interface Options {
  mobile: boolean;
  clientPanel?: ClientPanelState;
  onClientPanel?: (next: ClientPanelState) => void;
}

/**
 * On a phone they cover the conversation, and are a step of their own for the way back, which leads to it again. The
 * entry of the browser's history holds them, so that whoever leaves the conversation steps over both.
 */
export function useSidePanels({ mobile, clientPanel = closedPanel, onClientPanel }: Options) {
  const [side, setSide] = useState<SidePanels["side"]>(null);
  const { pathname, search, state } = useLocation();
  const navigate = useNavigate();
  const entry = state as AttendanceEntry | null;
  const covers = entry?.cover ?? { side: null, client: closedPanel };
  const panels: SidePanels = mobile ? covers : { side, client: clientPanel };
  return {
    ...panels,
    showPanels: (change: Partial<SidePanels>) => {
      // Below them lie the conversation's buttons, which a double click would press next.
      onePress();
      const next = { ...panels, ...change };
      if (!mobile) {
        setSide(next.side);
        if (change.client) onClientPanel?.(change.client);
      } else if (next.side || next.client.open) {
        const cover = { ...entry, cover: next } satisfies AttendanceEntry;
        navigate(pathname + search, { replace: Boolean(entry?.cover), state: cover });
      } else if (entry?.cover) {
        stepBack();
      }
    },
  };
}
