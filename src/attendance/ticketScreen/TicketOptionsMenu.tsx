import ListItemIcon from "@mui/material/ListItemIcon";
import ListItemText from "@mui/material/ListItemText";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import type { TicketCommand, TicketCommandName } from "../tickets/ticketCommands";

interface Props {
  commands: Record<TicketCommandName, TicketCommand>;
  anchorEl: HTMLElement | null;
  handleClose: () => void;
  onAct: (name: TicketCommandName) => void;
}

const order: TicketCommandName[] = ["return", "email", "call", "schedule", "transfer", "delete"];

/** What is needed less often. */
export function TicketOptionsMenu({ commands, anchorEl, handleClose, onAct }: Props) {
  return (
    <Menu
      open={Boolean(anchorEl)}
      anchorEl={anchorEl}
      anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
      transformOrigin={{ vertical: "top", horizontal: "right" }}
      onClose={handleClose}
    >
      {order
        .filter((name) => commands[name].offered)
        .map((name) => {
          const { icon: Icon, text } = commands[name];
          const color = name === "delete" ? "var(--danger)" : undefined;
          return (
            <MenuItem key={name} dense onClick={() => onAct(name)} sx={{ color }}>
              <ListItemIcon sx={{ color }}>
                <Icon fontSize="small" />
              </ListItemIcon>
              <ListItemText>{text}</ListItemText>
            </MenuItem>
          );
        })}
    </Menu>
  );
}
