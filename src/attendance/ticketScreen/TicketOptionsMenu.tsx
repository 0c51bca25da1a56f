import Menu from "@mui/material/Menu";
import { RareSoundToggle } from "../notifications/RareSoundToggle";
import { CommandItem } from "../tickets/CommandItem";
import type { Ticket } from "../tickets/ticket";
import type { TicketCommand, TicketCommandName } from "../tickets/ticketCommands";

interface Props {
  commands: Record<TicketCommandName, TicketCommand>;
  ticket: Ticket;
  /** It also holds what the header has no room for. */
  phone: boolean;
  anchorEl: HTMLElement | null;
  handleClose: () => void;
  onAct: (name: TicketCommandName) => void;
}

const order: TicketCommandName[] = ["return", "email", "call", "schedule", "transfer", "delete"];
const orderOnPhones: TicketCommandName[] = ["transfer", "search", "profile", "history"];

/** What is needed less often. */
export function TicketOptionsMenu({ commands, ticket, phone, anchorEl, handleClose, onAct }: Props) {
  const names = phone ? [...new Set([...orderOnPhones, ...order])] : order;
  return (
    <Menu
      open={Boolean(anchorEl)}
      anchorEl={anchorEl}
      anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
      transformOrigin={{ vertical: "top", horizontal: "right" }}
      onClose={handleClose}
    >
      {names
        .filter((name) => commands[name].offered)
        .map((name) => {
          const { icon, text } = commands[name];
          return (
            <CommandItem
              key={name}
              icon={icon}
              text={text}
              danger={name === "delete"}
              tall={phone}
              onClick={() => onAct(name)}
            />
          );
        })}
      {phone && <RareSoundToggle ticket={ticket} variant="menu" />}
    </Menu>
  );
}
