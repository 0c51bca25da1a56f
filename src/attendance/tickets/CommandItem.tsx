import ListItemIcon from "@mui/material/ListItemIcon";
import ListItemText from "@mui/material/ListItemText";
import MenuItem from "@mui/material/MenuItem";
import type SvgIcon from "@mui/material/SvgIcon";

interface Props {
  icon: typeof SvgIcon;
  text: string;
  onClick: () => void;
  /** Ends or destroys something. */
  danger?: boolean;
  /** On telephones items are as high as a finger. */
  tall?: boolean;
}

/** A command as an item of a menu. */
export function CommandItem({ icon: Icon, text, onClick, danger = false, tall = false }: Props) {
  const color = danger ? "var(--danger-text)" : undefined;
  return (
    <MenuItem dense={!tall} onClick={onClick} sx={{ color }}>
      <ListItemIcon sx={{ color }}>
        <Icon fontSize="small" />
      </ListItemIcon>
      <ListItemText>{text}</ListItemText>
    </MenuItem>
  );
}
