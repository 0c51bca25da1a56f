/*
 * Offers pinning, marking as favourite and opening for one conversation. The two marks belong to
 * the contact, not to the ticket, so other tickets of the same contact share them.
 */
import ExpandIcon from "@mui/icons-material/KeyboardArrowDown";
import IconButton from "@mui/material/IconButton";
import { useRarePreferences } from "../../attendance/notifications/rarePreferences";
import type { Ticket } from "../../attendance/tickets/ticket";
import { numericId } from "../../core/data/records";
import { ActionMenu } from "../../core/kit/show/ActionMenu";
import { useMenu } from "../../core/kit/show/useMenu";
import styles from "./conversationRow.module.css";

interface Props {
  ticket: Ticket;
  onOpen: () => void;
}

/** What can be done with a conversation in its list. */
export function RowMenu({ ticket, onOpen }: Props) {
  const { favorites, pinned, toggle } = useRarePreferences();
  const [button, menu] = useMenu();
  // The ticket's own contactId goes first, then the id of the contact it carries, and 0 when
  // neither gives a number.
  const contactId = numericId(ticket.contactId ?? ticket.contact?.id) ?? 0;
  const isPinned = pinned.has(contactId);
  const isFavorite = favorites.has(contactId);
  // The button is left out of the Tab order, and the menu is mounted only while open, so a long
  // list doesn't hold one for each row.
  return (
    <>
      <IconButton
        size="small"
        className={styles.options}
        tabIndex={-1}
        aria-label="Opções da conversa"
        {...button}
      >
        <ExpandIcon fontSize="small" />
      </IconButton>
      {menu.open && (
        <ActionMenu
          {...menu}
          entries={[
            {
              label: isPinned ? "Desafixar conversa" : "Fixar conversa",
              // Passes the wanted state, not a bare switch: a pinned contact sends false. The
              // favourite mark isn't touched.
              onClick: () => void toggle(contactId, { pinned: !isPinned }),
            },
            {
              label: isFavorite ? "Remover das favoritas" : "Adicionar às favoritas",
              onClick: () => void toggle(contactId, { favorite: !isFavorite }),
            },
            { label: "Abrir conversa", onClick: onOpen },
          ]}
        />
      )}
    </>
  );
}
