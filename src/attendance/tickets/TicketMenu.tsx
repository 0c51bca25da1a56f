/*
 * Draws the commands for one ticket in one of two forms, chosen by place: a menu at that point, or
 * a drawer at the lower edge when it is null. Texts and icons come from ticketCommands, which is
 * given the ticket and the user's profile. A chosen command is only reported through onAct, and
 * TicketRowActions carries it out; the favourite and the sound are dealt with here.
 */
import OpenIcon from "@mui/icons-material/OpenInNewOutlined";
import StarIcon from "@mui/icons-material/Star";
import StarBorderIcon from "@mui/icons-material/StarBorder";
import Divider from "@mui/material/Divider";
import Drawer from "@mui/material/Drawer";
import Menu from "@mui/material/Menu";
import MenuList from "@mui/material/MenuList";
import { isSet } from "../../core/data/isSet";
import { numericId } from "../../core/data/records";
import { useSession } from "../../core/session/AuthContext";
import { RareSoundToggle } from "../notifications/RareSoundToggle";
import { useRarePreferences } from "../notifications/rarePreferences";
import { CommandItem } from "./CommandItem";
import styles from "./TicketMenu.module.css";
import type { Ticket } from "./ticket";
import { ticketCommands } from "./ticketCommands";

export type RowAction = "open" | "history" | "reopen" | "transfer" | "finish";

interface Props {
  ticket: Ticket;
  /** Where the menu opens; without a place it is the sheet that groups have on telephones. */
  place: { left: number; top: number } | null;
  onAct: (action: RowAction) => void;
  /**
   * Also called when the favourite or the sound is chosen. Commands that go through onAct don't
   * call it, so whoever handles them has to close the menu.
   */
  onClose: () => void;
}

/** What can be done to a conversation from its row. */
export function TicketMenu({ ticket, place, onAct, onClose }: Props) {
  const { favorites, toggle } = useRarePreferences();
  const contactId = numericId(ticket.contactId);
  // Without a numeric contact id there is nothing to look up or toggle, and the menu leaves the
  // favourite command out.
  const favorite = contactId !== undefined && favorites.has(contactId);
  const commands = ticketCommands(ticket, useSession().user.profile);
  const closed = ticket.status === "closed";

  const command = (name: Exclude<RowAction, "open">) => {
    // The texts fall back in a chain: the drawer takes groupText, else listText, else text, while
    // the menu takes listText, else text.
    const { icon, text, listText = text, groupText = listText } = commands[name];
    return (
      <CommandItem
        key={name}
        icon={icon}
        text={place ? listText : groupText}
        danger={name === "finish"}
        tall={!place}
        onClick={() => onAct(name)}
      />
    );
  };
  const open = (
    <CommandItem icon={OpenIcon} text="Abrir conversa" tall={!place} onClick={() => onAct("open")} />
  );
  const sound = (
    <RareSoundToggle
      ticket={ticket}
      variant="menu"
      size={place ? "small" : "medium"}
      className={styles.sound}
      onChosen={onClose}
    />
  );

  // Here the status picks the commands: a closed ticket gets "reopen" and "history", one with
  // another status gets "transfer", "finish" and "history".
  if (!place) {
    return (
      <Drawer
        anchor="bottom"
        open
        onClose={onClose}
        className={styles.over}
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
  // The order of this array is the order in the menu. The list is worked out beforehand because
  // the divider depends on it too: with nothing offered, no line is left hanging at the end.
  const offered = (["reopen", "transfer", "finish"] as const).filter((name) => commands[name].offered);
  return (
    <Menu open anchorReference="anchorPosition" anchorPosition={place} onClose={onClose}>
      {open}
      {contactId !== undefined && !isSet(ticket.isGroup) && (
        <CommandItem
          icon={favorite ? StarIcon : StarBorderIcon}
          text={favorite ? "Remover das favoritas" : "Favoritar"}
          onClick={() => {
            // The menu closes at once and doesn't wait for the toggle, whose promise is dropped on
            // purpose.
            onClose();
            void toggle(contactId, { favorite: !favorite });
          }}
        />
      )}
      {command("history")}
      {sound}
      {offered.length > 0 && <Divider />}
      {offered.map(command)}
    </Menu>
  );
}
