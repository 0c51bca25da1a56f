/*
 * Shows the offered entries as a menu that is open as long as it has an anchor, so the caller
 * opens and closes it through that one value.
 */
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";

export interface PaneMenuEntry {
  /**
   * Also the React key, so two offered entries must not share a label.
   */
  label: string;
  offered: boolean;
  danger?: boolean;
  onClick: (anchor: HTMLElement) => void;
}

interface Props {
  anchor: HTMLElement | null;
  entries: PaneMenuEntry[];
  onClose: () => void;
}

/** Everything that can be done with the open conversation. */
export const PaneMenu = ({ anchor, entries, onClose }: Props) => (
  <Menu anchorEl={anchor} open={Boolean(anchor)} onClose={onClose}>
    {entries
      .filter(({ offered }) => offered)
      .map(({ label, danger, onClick }) => (
        <MenuItem
          key={label}
          sx={danger ? { color: "var(--danger-text)" } : undefined}
          onClick={() => {
            onClose();
            // Even if onClose clears the caller's anchor, this closure still holds the element it
            // was drawn with.
            if (anchor) onClick(anchor);
          }}
        >
          {label}
        </MenuItem>
      ))}
  </Menu>
);
