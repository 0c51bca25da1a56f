import { type RefObject, useEffect, useRef } from "react";

const edits = ["beforeinput", "keydown", "mousedown", "click", "drop"] as const;

const leadsOn = (event: Event) =>
  event instanceof KeyboardEvent && (["Tab", "Escape"].includes(event.key) || event.ctrlKey || event.metaKey);

/**
 * Keeps the fields in an area as they are while they are saved. They keep the focus and their values, which `disabled`
 * would take from them. A dialog's actions below them stay as they are. Gives the area's `ref`.
 */
export function useLockedFields<Area extends HTMLElement>(locked: boolean): RefObject<Area | null> {
  const area = useRef<Area>(null);
  useEffect(() => {
    const element = area.current;
    if (!locked || !element) return;
    const refuse = (event: Event) => {
      const { target } = event;
      if (leadsOn(event) || (target instanceof Element && target.closest(".MuiDialogActions-root"))) return;
      event.preventDefault();
      event.stopPropagation();
    };
    for (const edit of edits) element.addEventListener(edit, refuse, true);
    return () => {
      for (const edit of edits) element.removeEventListener(edit, refuse, true);
    };
  }, [locked]);
  return area;
}
