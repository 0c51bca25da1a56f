import ExpandIcon from "@mui/icons-material/KeyboardArrowDown";
import IconButton from "@mui/material/IconButton";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { useState } from "react";
import { useRarePreferences } from "../../attendance/notifications/rarePreferences";
import type { Ticket } from "../../attendance/tickets/ticket";
import { numericId } from "../../core/data/records";
import styles from "./conversationRow.module.css";

interface Props {
  ticket: Ticket;
  onOpen: () => void;
}

/** What can be done with a conversation in its list. */
export function RowMenu({ ticket, onOpen }: Props) {
  const { favorites, pinned, toggle } = useRarePreferences();
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const contactId = numericId(ticket.contactId ?? ticket.contact?.id) ?? 0;
  const isPinned = pinned.has(contactId);
  const isFavorite = favorites.has(contactId);
  const choose = (action: () => void) => () => {
    setAnchor(null);
    action();
  };
  return (
    <>
      <IconButton
        size="small"
        className={styles.options}
        tabIndex={-1}
        aria-label="Opções da conversa"
        aria-haspopup="menu"
        aria-expanded={Boolean(anchor)}
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
      >
        <ExpandIcon fontSize="small" />
      </IconButton>
      {anchor && (
        <Menu anchorEl={anchor} open onClose={() => setAnchor(null)}>
          <MenuItem onClick={choose(() => void toggle(contactId, { pinned: !isPinned }))}>
            {isPinned ? "Desafixar conversa" : "Fixar conversa"}
          </MenuItem>
          <MenuItem onClick={choose(() => void toggle(contactId, { favorite: !isFavorite }))}>
            {isFavorite ? "Remover das favoritas" : "Adicionar às favoritas"}
          </MenuItem>
          <MenuItem onClick={choose(onOpen)}>Abrir conversa</MenuItem>
        </Menu>
      )}
    </>
  );
}
