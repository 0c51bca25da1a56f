import Divider from "@mui/material/Divider";
import ListItemIcon from "@mui/material/ListItemIcon";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import type { ReactNode } from "react";

export interface MenuAction {
  label: string;
  icon?: ReactNode;
  /** Stands apart in red, below a line. */
  danger?: boolean;
  onClick: () => void;
}

interface Props {
  /** The button that opened it; the menu is closed without it. */
  anchorEl: HTMLElement | null;
  entries: MenuAction[];
  onClose: () => void;
  /** Opens above its button, for those at the bottom. */
  above?: boolean;
}

/** What else can be done with a record than its buttons say. */
export function ActionMenu({ anchorEl, entries, onClose, above = false }: Props) {
  return (
    <Menu
      anchorEl={anchorEl}
      open={anchorEl !== null}
      onClose={onClose}
      anchorOrigin={{ vertical: above ? "top" : "bottom", horizontal: "right" }}
      transformOrigin={{ vertical: above ? "bottom" : "top", horizontal: "right" }}
    >
      {entries.flatMap(({ label, icon, danger, onClick }) => [
        danger && <Divider key="line" />,
        <MenuItem
          key={label}
          sx={{ ...(danger && { color: "var(--danger-text)" }) }}
          onClick={() => {
            onClose();
            onClick();
          }}
        >
          {icon && <ListItemIcon sx={{ ...(danger && { color: "error.main" }) }}>{icon}</ListItemIcon>}
          {label}
        </MenuItem>,
      ])}
    </Menu>
  );
}
