/*
 * Draws a fixed selection of ticket commands as a dropdown below the element that opened it. The
 * parent holds the open state through the anchor, and a click only reports the command's name, so
 * closing after a choice is left to the parent too.
 */
import Menu from "@mui/material/Menu";
import { CommandItem } from "../tickets/CommandItem";
import type { TicketCommand, TicketCommandName } from "../tickets/ticketCommands";

interface Props {
  commands: Record<TicketCommandName, TicketCommand>;
  anchorEl: HTMLElement | null;
  handleClose: () => void;
  onAct: (name: TicketCommandName) => void;
}

/**
 * Also the order on screen; a name absent from this list isn't drawn even when its command is
 * offered.
 */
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
          const { icon, text, menuText = text } = commands[name];
          return (
            <CommandItem
              key={name}
              icon={icon}
              text={menuText}
              danger={name === "delete"}
              onClick={() => onAct(name)}
            />
          );
        })}
    </Menu>
  );
}
