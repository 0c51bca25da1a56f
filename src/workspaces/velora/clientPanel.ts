/**
 * Holds a panel's state; closedPanel is shut, on its summary tab.
 */
export interface ClientPanelState {
  open: boolean;
  tab: "summary" | "details";
}

export const closedPanel: ClientPanelState = { open: false, tab: "summary" };
