/*
 * Draws an icon button with a tooltip and the popover that hangs under it. `useAnchor` keeps the
 * element the popover is fixed to, and whether there is one decides if it is open. The content is
 * a function that receives `close`, so what stands inside can shut the popover itself.
 */
import IconButton from "@mui/material/IconButton";
import Popover from "@mui/material/Popover";
import Tooltip from "@mui/material/Tooltip";
import type { ReactNode } from "react";
import { useAnchor } from "./useAnchor";

interface Props {
  /** What the button is called. */
  label: string;
  /**
   * Falls back to `label`, and `title` in turn to this one, so a caller with a single name gives
   * only `label`.
   */
  tooltip?: string;
  /** What the popover is called. */
  title?: string;
  icon: ReactNode;
  align?: "center" | "right";
  className?: string;
  onOpen?: () => void;
  children: (close: () => void) => ReactNode;
}

/** A button of the app bar with what opens under it. */
export function BarPopover({
  label,
  tooltip = label,
  title = tooltip,
  icon,
  align = "right",
  className,
  onOpen,
  children,
}: Props) {
  const { anchor, open, close } = useAnchor();
  return (
    <>
      <Tooltip title={tooltip}>
        <IconButton
          aria-label={label}
          aria-haspopup="dialog"
          aria-expanded={Boolean(anchor)}
          onClick={(event) => {
            // Runs before the anchor is set, thus ahead of the render that shows the content.
            onOpen?.();
            open(event);
          }}
        >
          {icon}
        </IconButton>
      </Tooltip>
      <Popover
        open={Boolean(anchor)}
        anchorEl={anchor}
        onClose={close}
        disableScrollLock
        anchorOrigin={{ vertical: "bottom", horizontal: align }}
        transformOrigin={{ vertical: "top", horizontal: align }}
        slotProps={{ paper: { className, role: "dialog", "aria-label": title, sx: { mt: 1.5 } } }}
      >
        {children(close)}
      </Popover>
    </>
  );
}
