/*
 * Lays a ticket out as a messenger row: name and time on one line, the last message below, and a
 * line on top if it still waits.
 */
import PinIcon from "@mui/icons-material/PushPin";
import { memo } from "react";
import { useRarePreferences } from "../../attendance/notifications/rarePreferences";
import type { RowProps } from "../../attendance/tickets/TicketRows";
import { numericId } from "../../core/data/records";
import { ConversationRow, RowLastMessage, RowName, RowTime } from "../list/ConversationRow";
import styles from "../list/conversationRow.module.css";

/** A conversation as messengers list it. */
export const WhatsappRow = memo(function WhatsappRow(props: RowProps) {
  const { ticket } = props;
  // Pins are looked up by contact and not by ticket, so another ticket of the same contact shows
  // the pin too.
  const { pinned } = useRarePreferences();
  // Pending and with nobody assigned. The row then says "Aguardando · Suporte", or just
  // "Aguardando" if there is no queue name.
  const waits = ticket.status === "pending" && !ticket.userId;
  return (
    <ConversationRow {...props} look="whatsapp">
      {waits && (
        <span className={styles.context}>
          {["Aguardando", ticket.queue?.name].filter(Boolean).join(" · ")}
        </span>
      )}
      <span className={styles.line}>
        <RowName ticket={ticket} />
        <RowTime ticket={ticket} />
      </span>
      <RowLastMessage ticket={ticket}>
        {pinned.has(numericId(ticket.contactId) ?? 0) && (
          <PinIcon className={styles.pin} titleAccess="Fixada" />
        )}
      </RowLastMessage>
    </ConversationRow>
  );
});
