import { useState } from "react";

/** A button and the menu that it opens: the first is spread on the button, the second on the menu. */
export function useMenu() {
  const [anchorEl, setAnchorEl] = useState<HTMLElement | null>(null);
  const open = anchorEl !== null;
  const button = {
    "aria-haspopup": "menu",
    "aria-expanded": open,
    onClick: ({ currentTarget }: { currentTarget: HTMLElement }) => setAnchorEl(currentTarget),
  } as const;
  return [button, { anchorEl, open, onClose: () => setAnchorEl(null) }] as const;
}
