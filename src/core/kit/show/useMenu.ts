import { useState } from "react";
import { useBackCloses } from "../../browser/useBackCloses";

/**
 * A button and the menu that it opens: the first is spread on the button, the second on the menu. On a phone the way back
 * closes it.
 */
export function useMenu() {
  const [anchorEl, setAnchorEl] = useState<HTMLElement | null>(null);
  const open = anchorEl !== null;
  const button = {
    "aria-haspopup": "menu",
    "aria-expanded": open,
    onClick: ({ currentTarget }: { currentTarget: HTMLElement }) => setAnchorEl(currentTarget),
  } as const;
  const onClose = () => setAnchorEl(null);
  useBackCloses(open && matchMedia("(width < 960px)").matches, onClose);
  return [button, { anchorEl, open, onClose }] as const;
}
