/*
 * Draws a conversation row in two variants, desktop and phone, from one shared `Row`. The exported
 * components fix the `phone` flag and are wrapped in `memo`, so a row whose props are unchanged is
 * not drawn again with its list. `Row` fills the common `ConversationRow` with name, channel,
 * star, time and last message, and leaves the labels to `Tags`.
 */
import StarIcon from "@mui/icons-material/Star";
import WhatsAppIcon from "@mui/icons-material/WhatsApp";
import { memo } from "react";
import { useRarePreferences } from "../../attendance/notifications/rarePreferences";
import type { RowProps } from "../../attendance/tickets/TicketRows";
import { numericId } from "../../core/data/records";
import { safeColor } from "../../core/theme/chosenColor";
import { ConversationRow, RowLastMessage, RowName, RowTime } from "../list/ConversationRow";
import styles from "../list/conversationRow.module.css";
import { sectionSlugs } from "../sections";
import { conversationRowTags, phoneRowTags } from "./conversationRowTags";

interface Props extends RowProps {
  phone: boolean;
}

function Tags({ ticket, workflowRoute, phone }: Props) {
  // The route matters only on a phone, where the tags are told whether the row stands in the
  // pending list.
  const tags = phone
    ? phoneRowTags(ticket, workflowRoute === sectionSlugs.pending)
    : conversationRowTags(ticket);
  return tags.map(({ key, label, tone, Icon, dot }) => (
    <span key={key} className={styles.tag} data-tone={tone} title={label}>
      {Icon && <Icon />}
      {dot && <i style={{ background: safeColor(dot) }} />}
      <span>{label}</span>
    </span>
  ));
}

/**
 * `phone` is taken out first, so that the rest can be spread on `ConversationRow` without it.
 */
function Row({ phone, ...props }: Props) {
  const { ticket } = props;
  // Read inside the memoized row, so a changed favourite can redraw it even though its props are
  // the same.
  const { favorites } = useRarePreferences();
  const { channelType } = ticket;
  // A ticket without a channel type gets the WhatsApp icon, just like "whatsapp"; any other type
  // is written out as text. A contact id that yields no number is looked up as 0.
  return (
    <ConversationRow {...props} look="velora">
      <span className={styles.line}>
        <RowName ticket={ticket} />
        {!channelType || channelType === "whatsapp" ? (
          <WhatsAppIcon className={styles.channel} titleAccess="WhatsApp" />
        ) : (
          <span className={styles.channelName}>{channelType}</span>
        )}
        {favorites.has(numericId(ticket.contactId) ?? 0) && (
          <StarIcon className={styles.star} titleAccess="Favorita" />
        )}
        <RowTime ticket={ticket} />
      </span>
      <RowLastMessage ticket={ticket} />
      <span className={styles.tags}>
        <Tags {...props} phone={phone} />
      </span>
    </ConversationRow>
  );
}

/** A conversation with its channel and what it needs. */
export const VeloraRow = memo((props: RowProps) => <Row {...props} phone={false} />);
/** On a phone it says less. */
export const VeloraPhoneRow = memo((props: RowProps) => <Row {...props} phone />);
