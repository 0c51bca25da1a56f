/*
 * Stands in for an anchor element: the menu measures it whenever it places itself, and each time
 * the spot is worked out afresh from the message, the paper and the window.
 */
import { useRef } from "react";
import { placeBeside } from "./placeBeside";

/** The properties with which a menu or popover opens beside the message that a button belongs to. */
export function useBesideMessage(button: HTMLElement | null | undefined) {
  const paper = useRef<HTMLDivElement>(null);
  const getBoundingClientRect = () => {
    const message = button?.closest('[id^="message-"]') ?? button ?? document.body;
    // Until the paper is mounted, its size counts as zero.
    const size = { width: paper.current?.offsetWidth ?? 0, height: paper.current?.offsetHeight ?? 0 };
    const page = { width: window.innerWidth, height: window.innerHeight };
    const { top, left } = placeBeside(message.getBoundingClientRect(), size, page);
    // A rectangle without extent, so the spot becomes the paper's own top left corner.
    return new DOMRect(left, top, 0, 0);
  };
  return {
    anchorEl: () => ({ nodeType: Node.ELEMENT_NODE as 1, getBoundingClientRect }),
    anchorOrigin: { vertical: "top", horizontal: "left" },
    transformOrigin: { vertical: "top", horizontal: "left" },
    marginThreshold: 8,
    paper,
  } as const;
}
