import CloseIcon from "@mui/icons-material/CheckCircleOutlined";
import HistoryIcon from "@mui/icons-material/History";
import OpenIcon from "@mui/icons-material/OpenInNewOutlined";
import ReopenIcon from "@mui/icons-material/ReplayOutlined";
import StarIcon from "@mui/icons-material/Star";
import StarBorderIcon from "@mui/icons-material/StarBorder";
import TransferIcon from "@mui/icons-material/SwapHorizOutlined";
import Divider from "@mui/material/Divider";
import Drawer from "@mui/material/Drawer";
import ListItemIcon from "@mui/material/ListItemIcon";
import ListItemText from "@mui/material/ListItemText";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import MenuList from "@mui/material/MenuList";
import type { ReactNode } from "react";
import { numericId } from "../../core/kit/records";
import { RareSoundToggle } from "../notifications/RareSoundToggle";
import { useRarePreferences } from "../notifications/rarePreferences";
import styles from "./TicketMenu.module.css";
import { isSet, type Ticket } from "./ticket";

export type RowAction = "open" | "history" | "reopen" | "transfer" | "close";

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
  const closed = ticket.status === "closed";
  const attended = !closed && ticket.status !== "pending";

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
  const action = (name: RowAction, icon: ReactNode, text: string) =>
    item(icon, text, () => onAct(name), name === "close");

  const sound = (
    <li key="sound" className={styles.sound}>
      <RareSoundToggle ticket={ticket} variant="menu" size="small" />
    </li>
  );
  const open = action("open", <OpenIcon fontSize="small" />, "Abrir conversa");
  const history = action("history", <HistoryIcon fontSize="small" />, "Ver histórico");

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
          {closed
            ? action("reopen", <ReopenIcon fontSize="small" />, "Reabrir grupo")
            : action("transfer", <TransferIcon fontSize="small" />, "Transferir")}
          {!closed && action("close", <CloseIcon fontSize="small" />, "Encerrar/arquivar")}
          {history}
        </MenuList>
      </Drawer>
    );
  }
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
      {history}
      {sound}
      {(closed || attended) && <Divider key="line" />}
      {closed && action("reopen", <ReopenIcon fontSize="small" />, "Reabrir atendimento")}
      {attended && action("transfer", <TransferIcon fontSize="small" />, "Transferir")}
      {attended && action("close", <CloseIcon fontSize="small" />, "Encerrar atendimento")}
    </Menu>
  );
}
