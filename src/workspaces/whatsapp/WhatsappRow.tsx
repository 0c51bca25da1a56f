import PinIcon from "@mui/icons-material/PushPin";
import { memo } from "react";
import { useRarePreferences } from "../../attendance/notifications/rarePreferences";
import type { RowProps } from "../../attendance/tickets/TicketRows";
import { numericId } from "../../core/data/records";
import { CountBadge } from "../CountBadge";
import { ConversationRow, RowName } from "../list/ConversationRow";
import styles from "../list/conversationRow.module.css";
import { PreviewLine } from "../list/lastMessagePreview";
import { rareListTime } from "../rareLabels";

/** A conversation as messengers list it. */
export const WhatsappRow = memo(function WhatsappRow(props: RowProps) {
  const { ticket } = props;
  const { pinned } = useRarePreferences();
  const unread = Number(ticket.unreadMessages) || 0;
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
        <time className={styles.time} dateTime={ticket.updatedAt}>
          {rareListTime(ticket.updatedAt)}
        </time>
      </span>
      <span className={`${styles.line} ${styles.message}`}>
        <PreviewLine ticket={ticket} />
        {pinned.has(numericId(ticket.contactId) ?? 0) && (
          <PinIcon className={styles.pin} titleAccess="Fixada" />
        )}
        <CountBadge count={unread} label={`${unread} não lidas`} className={styles.badge} />
      </span>
    </ConversationRow>
  );
});
