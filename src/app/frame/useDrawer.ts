import useMediaQuery from "@mui/material/useMediaQuery";
import { useState } from "react";

const storageKey = "tarvix:sidebarCollapsed";

function storedCollapsed(): boolean {
  try {
    return localStorage.getItem(storageKey) === "1";
  } catch {
    return false;
  }
}

function storeCollapsed(collapsed: boolean): void {
  try {
    localStorage.setItem(storageKey, collapsed ? "1" : "0");
  } catch {
    // The choice then lasts as long as the page.
  }
}

/** The menu stands beside the screens on wide windows, and over them, when asked for, on narrow ones. */
export function useDrawer() {
  const wide = useMediaQuery("(min-width: 960px)", { noSsr: true });
  const [collapsed, setCollapsed] = useState(storedCollapsed);
  const [overlayOpen, setOverlayOpen] = useState(false);
  if (wide && overlayOpen) setOverlayOpen(false);

  return {
    wide,
    open: wide ? !collapsed : overlayOpen,
    toggle: () => {
      if (!wide) {
        setOverlayOpen(!overlayOpen);
        return;
      }
      setCollapsed(!collapsed);
      storeCollapsed(!collapsed);
    },
    closeOverlay: () => setOverlayOpen(false),
  };
}
