import Divider from "@mui/material/Divider";
import ListItemIcon from "@mui/material/ListItemIcon";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import type { ReactNode } from "react";

export interface MenuAction {
  label: string;
  icon: ReactNode;
  /** Stands apart, below a line. */
  danger?: boolean;
  onClick: () => void;
}

interface Props {
  /** The button that opened it; the menu is closed without it. */
  anchor: HTMLElement | null;
  entries: MenuAction[];
  onClose: () => void;
}

/** What else can be done with a record than its buttons say. */
export function ActionMenu({ anchor, entries, onClose }: Props) {
  return (
    <Menu
      anchorEl={anchor}
      open={anchor !== null}
      onClose={onClose}
      anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
      transformOrigin={{ vertical: "top", horizontal: "right" }}
    >
      {entries.flatMap(({ label, icon, danger, onClick }) => [
        danger && <Divider key="line" />,
        <MenuItem
          key={label}
          onClick={() => {
            onClose();
            onClick();
          }}
        >
          <ListItemIcon sx={{ ...(danger && { color: "error.main" }) }}>{icon}</ListItemIcon>
          {label}
        </MenuItem>,
      ])}
    </Menu>
  );
}
