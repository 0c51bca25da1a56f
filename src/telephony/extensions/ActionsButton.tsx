import type { SvgIconComponent } from "@mui/icons-material";
import ChevronRight from "@mui/icons-material/ChevronRight";
import MoreVert from "@mui/icons-material/MoreVert";
import IconButton from "@mui/material/IconButton";
import ListItemIcon from "@mui/material/ListItemIcon";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { useState } from "react";
import styles from "./extensions.module.css";

export interface RecordAction {
  label: string;
  icon?: SvgIconComponent;
  /** It deletes something. */
  danger?: boolean;
  onClick: () => void;
}

interface Props {
  /** Which record the actions are for, told to those who don't see the row. */
  name: string;
  actions: RecordAction[];
  disabled?: boolean;
}

/** More than a row of buttons could hold: what can be done with a record, in a menu. */
export function ActionsButton({ name, actions, disabled }: Props) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  return (
    <>
      <IconButton
        size="small"
        title="Ações"
        aria-label={`Ações de ${name}`}
        aria-haspopup="menu"
        disabled={disabled}
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        <MoreVert fontSize="small" />
      </IconButton>
      <Menu
        anchorEl={anchor}
        open={anchor !== null}
        onClose={() => setAnchor(null)}
        anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
        transformOrigin={{ vertical: "top", horizontal: "right" }}
      >
        {actions.map(({ label, icon: Icon = ChevronRight, danger, onClick }) => (
          <MenuItem
            key={label}
            className={danger ? styles.danger : undefined}
            onClick={() => {
              setAnchor(null);
              onClick();
            }}
          >
            <ListItemIcon>
              <Icon fontSize="small" />
            </ListItemIcon>
            {label}
          </MenuItem>
        ))}
      </Menu>
    </>
  );
}
