/*
 * Draws the top of an open conversation: one button with the contact's avatar, name and status
 * line, an optional way back before it and the caller's children after it. The status line is
 * worked out from the ticket on each render, so no state is kept here, and presses go out through
 * the callbacks.
 */
import BackIcon from "@mui/icons-material/ArrowBack";
import WhatsAppIcon from "@mui/icons-material/WhatsApp";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import type { ReactNode } from "react";
import { ContactAvatar } from "../../administration/contacts/ContactAvatar";
import type { Contact } from "../../administration/contacts/contact";
import { contactDisplayName, contactDisplayNumber } from "../../administration/contacts/contactDisplay";
import { requiresAssumption } from "../../attendance/ticketScreen/openTicket";
import type { Ticket } from "../../attendance/tickets/ticket";
import { sameId } from "../../core/data/records";
import { contactInitials } from "../rareLabels";
import styles from "./ConversationPane.module.css";

/** How the conversation stands, in one line. */
function paneSubtitle(ticket: Ticket, contact: Contact | undefined, userId: number | undefined) {
  const { status, queue, user } = ticket;
  // A missing queue drops out together with its separator: with the queue "Suporte" the text
  // becomes "Aguardando atendimento · Suporte", without one it stays "Aguardando atendimento".
  const withQueue = (text: string) => [text, queue?.name].filter(Boolean).join(" · ");
  // The first case that fits wins. A closed ticket that still has a user would be shown as being
  // attended if this came after the line that names the user.
  if (status === "closed") return "Atendimento finalizado";
  if (requiresAssumption(ticket)) return withQueue("Aguardando atendimento");
  if (user?.name) return withQueue(`Atendido por ${sameId(user.id, userId) ? "você" : user.name}`);
  // With nobody named on the ticket, the contact's number stands in for a status.
  return contactDisplayNumber(contact);
}

interface Props {
  ticket: Ticket;
  contact: Contact;
  userId: number | undefined;
  /** Says by which channel the customer writes. */
  withChannel: boolean;
  /** On a phone, the way back to the list. */
  onBack?: () => void;
  onPerson: () => void;
  children: ReactNode;
}

/** With whom the agent talks, and what can be done. */
export function PaneHeader(props: Props) {
  const { ticket, contact, userId, withChannel, onBack, onPerson, children } = props;
  const name = contactDisplayName(contact);
  // A ticket without a channel type counts as WhatsApp. The icon also needs withChannel.
  const byWhatsapp = !ticket.channelType || ticket.channelType === "whatsapp";
  return (
    <header className={styles.head} data-toasts-below>
      {onBack && (
        <IconButton aria-label="Voltar para a lista" onClick={onBack}>
          <BackIcon />
        </IconButton>
      )}
      <Tooltip title="Dados do contato" describeChild>
        <button type="button" className={styles.person} onClick={onPerson}>
          <ContactAvatar contact={contact} name={name} initials={contactInitials(contact?.name)} />
          <span className={styles.words}>
            <strong>
              <span className={styles.name}>{name}</span>
              {withChannel && byWhatsapp && <WhatsAppIcon titleAccess="WhatsApp" />}
            </strong>
            <small>{paneSubtitle(ticket, contact, userId)}</small>
          </span>
        </button>
      </Tooltip>
      {children}
    </header>
  );
}
