/*
 * Lists the given actions of a card in a menu that hangs from the button pressed. The caller holds
 * the anchor and must clear it in onClose, since the menu is open as long as there is one.
 */
import Divider from "@mui/material/Divider";
import ListItemIcon from "@mui/material/ListItemIcon";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import type { CardAction } from "./cardActions";

interface Props {
  /** The card's menu button; the menu is closed without it. */
  anchor: HTMLElement | null;
  /**
   * Labels are used as keys and must differ. The line above a dangerous entry has one fixed key,
   * so no more than one entry may be marked as dangerous.
   */
  entries: CardAction[];
  onClose: () => void;
}

/** What else can be done with a channel. */
export function CardMenu({ anchor, entries, onClose }: Props) {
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
            // Closing comes first, so the menu is told to close even if the action throws.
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
