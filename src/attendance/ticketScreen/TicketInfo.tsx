/*
 * Shows who the customer is and how the conversation stands, in one of three layouts. Horizontal
 * gives a single line with channel, number, queue and ticket id; focused gives the number and
 * perhaps an ERP badge; otherwise Details adds status, ages and queue. The ages use the loaded
 * messages and a clock that ticks by itself. In group tickets a button opens the dialog for adding
 * users, and saving there calls onChanged.
 */
import AddPersonIcon from "@mui/icons-material/PersonAddAlt1Outlined";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { useEffect, useState } from "react";
import { ContactAvatar } from "../../administration/contacts/ContactAvatar";
import type { Contact } from "../../administration/contacts/contact";
import { contactDisplayName, contactDisplayNumber } from "../../administration/contacts/contactDisplay";
import type { Message } from "../../conversation/messages/message";
import { channelLabel } from "../../core/format/channelLabels";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { isGroupTicket, type Ticket } from "../tickets/ticket";
import { ChannelIcon } from "./ChannelIcon";
import styles from "./TicketInfo.module.css";
import { lastReplyTime, ticketAge } from "./ticketTimes";

const AddTicketUsersModal = lazyDialog(() =>
  import("../participants/AddTicketUsersModal").then((module) => module.AddTicketUsersModal),
);

interface Props {
  contact: Contact;
  ticket: Ticket;
  /** The messages that are loaded, oldest first. */
  messages?: Message[];
  focused?: boolean;
  horizontal?: boolean;
  erpIdentified?: boolean;
  /** The record has to be read again. */
  onChanged: () => void;
}

/**
 * The tones go to StatusBadge as they are. A status that isn't listed here is shown by its raw
 * name and without a tone.
 */
const statuses: Record<string, { text: string; tone: string }> = {
  open: { text: "Aberto", tone: "success" },
  pending: { text: "Aguardando", tone: "warning" },
  closed: { text: "Finalizado", tone: "neutral" },
};

const channelOf = ({ channel, channelType, whatsapp }: Ticket) =>
  channel || channelType || whatsapp?.type || "whatsapp";

/**
 * Gives the current time and renews it every 30 seconds, so that the ages go on counting when no
 * message arrives. Only Details calls it, so the tick doesn't redraw the avatar and the title.
 * Date.now is passed as a function and is therefore called for the first render only.
 */
function useNow(): number {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), 30_000);
    return () => clearInterval(timer);
  }, []);
  return now;
}

/** A queue that only has its number, as in some events, is no missing one. */
const queueName = ({ queue, queueId }: Ticket) => queue?.name ?? (queueId ? "—" : "Sem fila");

function QueueName({ ticket }: { ticket: Ticket }) {
  // A queue with a name gives that name; a queueId of 4 without the queue gives "—"; with neither,
  // the text is "Sem fila".
  const name = queueName(ticket);
  return (
    <span className={styles.queue} title={name}>
      {name}
    </span>
  );
}

/** The channel, the state and the ages of a conversation, where there is room for them. */
function Details({ ticket, messages }: { ticket: Ticket; messages: Message[] }) {
  const now = useNow();
  // Both ages are measured against the same moment. One for which ticketAge gives nothing is left
  // out with its whole phrase.
  const replied = ticketAge(lastReplyTime(ticket, messages), now);
  const opened = ticketAge(ticket.createdAt, now);
  // The first of channel, channelType and the connection's type that isn't empty, else "whatsapp",
  // so icon and label have a name to work with.
  const channel = channelOf(ticket);
  const status = statuses[ticket.status];
  // The empty object covers tickets without operational data; the origin is then left out.
  const { flowName } = ticket.operational ?? {};
  return (
    <>
      <div className={styles.line}>
        <ChannelIcon channel={channel} />
        <span>
          {channelLabel(channel)} · Protocolo #{ticket.id}
        </span>
        <StatusBadge tone={status?.tone}>{status?.text ?? ticket.status}</StatusBadge>
        {replied && <span> · Última resposta há {replied}</span>}
        {opened && <span> · Aberto há {opened}</span>}
      </div>
      <div className={styles.caption}>
        Fila: {queueName(ticket)}
        {flowName && ` · Origem: Automação · ${flowName}`}
      </div>
    </>
  );
}

/** Who the customer is, and how the conversation stands. */
export function TicketInfo({
  contact,
  ticket,
  messages = [],
  focused = false,
  horizontal = false,
  erpIdentified = false,
  onChanged,
}: Props) {
  const [addingUsers, setAddingUsers] = useState(false);
  // The separate contact wins only if it has an id; until then the one inside the ticket is shown.
  // Name, number and avatar all come from this one choice, so they can't belong to different
  // people.
  const shown = contact?.id ? contact : ticket.contact;
  const name = contactDisplayName(shown);
  const number = contactDisplayNumber(shown);

  // Horizontal is asked first and wins when focused is set as well. The messages matter in the
  // third layout only. The dialog for adding users is mounted just while it is open and therefore
  // starts afresh each time.
  return (
    <div className={styles.info} data-customer>
      <ContactAvatar contact={shown} name={name} alt="contact_image" />
      <div className={styles.text}>
        <div className={styles.title}>
          <strong title={name} data-whole="name">
            {name}
          </strong>
          {isGroupTicket(ticket) && (
            <Tooltip title="Adicionar usuário">
              <IconButton size="small" onClick={() => setAddingUsers(true)}>
                <AddPersonIcon fontSize="small" />
              </IconButton>
            </Tooltip>
          )}
        </div>
        {horizontal && (
          <div className={`${styles.line} ${styles.oneLine}`}>
            <ChannelIcon channel={channelOf(ticket)} />
            {number && (
              <span className={styles.number} data-whole>
                {number}
              </span>
            )}
            <QueueName ticket={ticket} />
            <span>#{ticket.id}</span>
          </div>
        )}
        {focused && !horizontal && (
          <div className={styles.line}>
            <span>{number}</span>
            {erpIdentified && <StatusBadge tone="success">Cliente identificado no ERP</StatusBadge>}
          </div>
        )}
        {!focused && !horizontal && <Details ticket={ticket} messages={messages} />}
      </div>
      {addingUsers && (
        <AddTicketUsersModal
          open
          onClose={() => setAddingUsers(false)}
          ticketId={ticket.id}
          customer={ticket.contact?.name}
          onSaved={onChanged}
        />
      )}
    </div>
  );
}
