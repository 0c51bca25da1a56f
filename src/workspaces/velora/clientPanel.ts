const storageKey = "velora.clientPanel";

export interface ClientPanelState {
  open: boolean;
  tab: "summary" | "details";
}

export const closedPanel: ClientPanelState = { open: false, tab: "summary" };

/** As the agent left it in this browser; open until somebody closes it. */
export function storedPanel(): ClientPanelState {
  try {
    const stored: unknown = JSON.parse(localStorage.getItem(storageKey) ?? "{}");
    return { open: (stored as { open?: unknown } | null)?.open !== false, tab: "summary" };
  } catch {
    return { open: true, tab: "summary" };
  }
}

export function storePanel({ open }: ClientPanelState): void {
  try {
    localStorage.setItem(storageKey, JSON.stringify({ open }));
  } catch {
    // It opens again with the next visit.
  }
}
