import OpenIcon from "@mui/icons-material/OpenInNewOutlined";
import StarIcon from "@mui/icons-material/Star";
import StarBorderIcon from "@mui/icons-material/StarBorder";
import Divider from "@mui/material/Divider";
import Drawer from "@mui/material/Drawer";
import ListItemIcon from "@mui/material/ListItemIcon";
import ListItemText from "@mui/material/ListItemText";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import MenuList from "@mui/material/MenuList";
import type { ReactNode } from "react";
import { numericId } from "../../core/kit/records";
import { useSession } from "../../core/session/AuthContext";
import { RareSoundToggle } from "../notifications/RareSoundToggle";
import { useRarePreferences } from "../notifications/rarePreferences";
import styles from "./TicketMenu.module.css";
import { isSet, type Ticket } from "./ticket";
import { ticketCommands } from "./ticketCommands";

export type RowAction = "open" | "history" | "reopen" | "transfer" | "finish";

interface Props {
  ticket: Ticket;
  /** Where the menu opens; without a place it is the sheet that groups have on telephones. */
  place: { left: number; top: number } | null;
  onAct: (action: RowAction) => void;
  onClose: () => void;
}

/** What can be done to a conversation from its row. */
export function TicketMenu({ ticket, place, onAct, onClose }: Props) {
  const { favorites, toggle } = useRarePreferences();
  const contactId = numericId(ticket.contactId);
  const favorite = contactId !== undefined && favorites.has(contactId);
  const commands = ticketCommands(ticket, useSession().user.profile);
  const closed = ticket.status === "closed";

  const item = (icon: ReactNode, text: string, onClick: () => void, danger = false) => (
    <MenuItem
      key={text}
      dense={place !== null}
      className={danger ? styles.danger : undefined}
      onClick={onClick}
    >
      <ListItemIcon className={styles.icon}>{icon}</ListItemIcon>
      <ListItemText>{text}</ListItemText>
    </MenuItem>
  );
  const command = (name: Exclude<RowAction, "open">) => {
    const { icon: Icon, text, listText = text, groupText = listText } = commands[name];
    const shown = place ? listText : groupText;
    return item(<Icon fontSize="small" />, shown, () => onAct(name), name === "finish");
  };

  const sound = (
    <li key="sound" className={styles.sound}>
      <RareSoundToggle ticket={ticket} variant="menu" size="small" />
    </li>
  );
  const open = item(<OpenIcon fontSize="small" />, "Abrir conversa", () => onAct("open"));

  if (!place) {
    return (
      <Drawer
        anchor="bottom"
        open
        onClose={onClose}
        slotProps={{ paper: { className: styles.sheet, "aria-label": "Ações do grupo" } }}
      >
        <strong className={styles.title}>Ações do grupo</strong>
        <MenuList autoFocusItem>
          {open}
          {sound}
          {command(closed ? "reopen" : "transfer")}
          {!closed && command("finish")}
          {command("history")}
        </MenuList>
      </Drawer>
    );
  }
  const offered = (["reopen", "transfer", "finish"] as const).filter((name) => commands[name].offered);
  return (
    <Menu open anchorReference="anchorPosition" anchorPosition={place} onClose={onClose}>
      {open}
      {contactId !== undefined &&
        !isSet(ticket.isGroup) &&
        item(
          favorite ? <StarIcon fontSize="small" /> : <StarBorderIcon fontSize="small" />,
          favorite ? "Remover das favoritas" : "Favoritar",
          () => {
            onClose();
            void toggle(contactId, { favorite: !favorite });
          },
        )}
      {command("history")}
      {sound}
      {offered.length > 0 && <Divider key="line" />}
      {offered.map(command)}
    </Menu>
  );
}
