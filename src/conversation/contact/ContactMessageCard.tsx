/*
 * Shows a shared person as a card and starts a conversation with them. After a pause the card's
 * name and digits go to the contact service, which answers with an existing contact or a new one.
 * Until then the card shows what the message carried, and the button stays disabled; afterwards it
 * shows the person from the answer. The button opens the new ticket dialog with that person, and a
 * ticket that comes back leads to its page.
 */
import PersonIcon from "@mui/icons-material/PersonOutlined";
import PhoneIcon from "@mui/icons-material/PhoneOutlined";
import Avatar from "@mui/material/Avatar";
import Button from "@mui/material/Button";
import { useState } from "react";
import type { Contact } from "../../administration/contacts/contact";
import { digitsOf } from "../../administration/contacts/contactDisplay";
import { createContact } from "../../administration/contacts/contactService";
import { NewTicketModal } from "../../attendance/newTicket/lazyNewTicketModal";
import type { Ticket } from "../../attendance/tickets/ticket";
import { useLoad } from "../../core/data/useLoad";
import { mediaUrl } from "../../core/http/addresses";
import { repeatable } from "../../core/http/api";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { paths } from "../../core/routes/paths";
import { useGo } from "../../core/routes/useGo";
import styles from "./ContactMessageCard.module.css";

interface Props {
  /** The shared person's name. */
  contact: string;
  /** The number as the card carries it, or the empty text. */
  numbers: string;
}

/** Time for somebody who only scrolls past. */
const lookUpAfter = 1500;

/**
 * `person` has no id when the service gave back no contact; `invalid` disables the button whatever
 * the number.
 */
interface LookUp {
  person: Partial<Contact>;
  invalid: boolean;
}

/** Finds who was shared among the company's contacts, or adds them. */
async function lookUp(name: string, number: string, signal: AbortSignal): Promise<LookUp> {
  const sent = { name, number, email: "" };
  // What remains after the three named fields are taken out is the contact itself, where it was
  // newly created.
  const { alreadyExists, existingContact, invalido, ...added } = await createContact(sent, {
    ...repeatable,
    signal,
  });
  const known = alreadyExists ? existingContact : added;
  // The values sent lie beneath, and the contact covers them where it has an id. Without one, the
  // name and number from the card remain.
  return { person: { ...sent, ...(known?.id ? known : {}) }, invalid: !!invalido };
}

/** A person whom the customer has shared, and the way to a conversation with them. */
export function ContactMessageCard({ contact, numbers }: Props) {
  const go = useGo();
  const [starting, setStarting] = useState(false);
  // Without digits the key below is null, nothing is looked up and the button stays disabled.
  const digits = digitsOf(numbers);
  const looked = useLoad(
    digits ? JSON.stringify([contact, digits]) : null,
    (signal) => lookUp(contact, digits, signal),
    { delay: lookUpAfter, report: false, reread: false },
  );
  const found = looked.data;
  const { name, number, profilePicUrl } = found?.person ?? { name: contact, number: digits };

  // Without a ticket, or with one that has no uuid, the dialog just closes and the page stays.
  const onClose = (ticket?: Ticket) => {
    setStarting(false);
    if (ticket?.uuid) go(paths.tickets(ticket.uuid));
  };
  return (
    <div className={styles.card}>
      <div className={styles.person}>
        <Avatar
          src={mediaUrl(profilePicUrl)}
          alt=""
          sx={{ width: 60, height: 60, bgcolor: "var(--fill-primary)", color: "#fff" }}
        >
          {[...(name ?? "")][0]?.toUpperCase()}
        </Avatar>
        <div>
          <h4>{name}</h4>
          <p>{number}</p>
        </div>
      </div>
      <dl className={styles.facts}>
        <div>
          <PersonIcon sx={{ fontSize: "1rem" }} />
          <dt>Nome:</dt>
          <dd>{name}</dd>
        </div>
        <div>
          <PhoneIcon sx={{ fontSize: "1rem" }} />
          <dt>Telefone:</dt>
          <dd>{number || "não informado"}</dd>
        </div>
      </dl>
      <Button
        fullWidth
        size="small"
        variant="contained"
        disabled={!found?.person.number || found.invalid}
        className={found?.invalid ? styles.invalid : ""}
        onClick={() => setStarting(true)}
      >
        {found?.invalid ? "Contato inválido" : "Iniciar conversa"}
      </Button>
      <LoadNotice small of={looked} unread="Não foi possível consultar este contato." />
      {starting && (
        <NewTicketModal modalOpen {...(found && { initialContact: found.person })} onClose={onClose} />
      )}
    </div>
  );
}
