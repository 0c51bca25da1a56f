import { type RefObject, useEffect } from "react";

/**
 * With a conversation the focus in it leaves the page. It goes on among the other conversations, so that
 * nobody who works by keyboard starts at the top of the page after each one.
 */
export function useListFocus(list: RefObject<HTMLElement | null>, ticketKey: string | undefined): void {
  useEffect(() => {
    if (!ticketKey) return;
    return () => {
      if (document.activeElement !== document.body) return;
      const panels = list.current?.querySelectorAll<HTMLElement>("[role=tabpanel]") ?? [];
      [...panels].find((panel) => panel.checkVisibility({ visibilityProperty: true }))?.focus();
    };
  }, [list, ticketKey]);
}
