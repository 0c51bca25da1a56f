/*
 * Lets an agent start a conversation with a known contact or a typed number, in one queue and over
 * one connection. The outer component keeps the chosen queue and mounts the inner dialog only
 * while it is open, so the other fields begin anew each time. The inner one reduces its fields to
 * a recipient and a connection, and submits only when these and a queue are there. A new ticket
 * goes to onClose; a conversation that exists already is told through the tickets context.
 */
import DialogContent from "@mui/material/DialogContent";
import Tab from "@mui/material/Tab";
import Tabs from "@mui/material/Tabs";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import type { Contact } from "../../administration/contacts/contact";
import { listConnections } from "../../channels/connections/connectionService";
import { numericId } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { asFailure } from "../../core/http/failure";
import { t } from "../../core/i18n/t";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { useSession } from "../../core/session/AuthContext";
import { useTicketWork } from "../ticketScreen/useTicketWork";
import { nobodyAttending } from "../tickets/TicketAlreadyOpenDialog";
import { useTicketsContext } from "../tickets/TicketsContext";
import type { Ticket } from "../tickets/ticket";
import { conflictHolder } from "../tickets/ticketConflict";
import { ContactSearch } from "./ContactSearch";
import styles from "./NewTicketModal.module.css";
import { createTicket, existingTicket, isPhoneValid, pickConnection } from "./newTicket";
import { RoutingFields } from "./RoutingFields";

interface Props {
  modalOpen: boolean;
  initialContact?: Partial<Contact> | null;
  initialNumber?: string;
  initialName?: string;
  /** Called with the new conversation, or with nothing when the agent gives up. */
  onClose: (ticket?: Ticket) => void;
}

/**
 * The queue comes from outside because the choice outlives a single opening of the dialog.
 */
interface OpeningProps extends Omit<Props, "modalOpen"> {
  queueId: number | undefined;
  onQueue: (id: number) => void;
}

const tookTooLong =
  "A criação do atendimento demorou demais para responder. Verifique a conexão e tente novamente.";

/** One opening of the dialog: whom it is for is asked anew each time. */
function NewTicketDialog({
  initialContact,
  initialNumber,
  initialName,
  onClose,
  queueId,
  onQueue,
}: OpeningProps) {
  const { user } = useSession();
  // A contact counts as given only with a numeric id; with any other, the dialog asks for the
  // recipient.
  const given = numericId(initialContact?.id) ? (initialContact as Contact) : null;
  // A given contact wins over a number: it needs the "existing" tab, since a contact is ignored on
  // the other one.
  const [tab, setTab] = useState<"existing" | "number">(!given && initialNumber ? "number" : "existing");
  const [contact, setContact] = useState<Contact | null>(given);
  const [text, setText] = useState("");
  const [number, setNumber] = useState(String(initialNumber ?? ""));
  const [name, setName] = useState(initialName ?? "");
  // Only what the agent picked by hand; the connection really used is worked out below.
  const [connectionId, setConnectionId] = useState<number>();
  const { tellHolder } = useTicketsContext();

  const { companyId, whatsappId } = user;
  // Until the list arrives it is empty, so no connection is found. RoutingFields shows a failed
  // load and offers to repeat it.
  const {
    data: connections = [],
    error,
    loading,
    reload,
  } = useLoad(companyId, (signal) => listConnections(signal, companyId), { report: false });
  // Worked out at each rendering, not stored. If the picked connection serves only queue 5 and the
  // agent changes to queue 3, the agent's own or the first fitting one steps in; back in queue 5
  // the pick holds again.
  const connection = pickConnection(connections, queueId, connectionId, whatsappId);

  const typed = tab === "number" ? number : text;
  const phoneValid = isPhoneValid(typed);
  // A contact counts only on its own tab; on the number tab the recipient is what was typed.
  const known = tab === "existing" ? contact : null;
  const { saving, run } = useTicketWork(known?.name ?? (name.trim() || typed.trim()));
  // A valid number is enough on either tab, so a number typed into the contact search needs no
  // contact. A missing queue, or connections still loading or failed, hold the submission back.
  const ready = (known || phoneValid) && queueId && connection && !loading && !error;

  // Returns true when the failure meant that a conversation exists and this was told, false for
  // any other failure.
  const tellConflict = (failure: unknown) => {
    const existing = existingTicket(failure);
    const name = existing ? existing.user?.name : conflictHolder(failure);
    // An existing ticket without a user, or a holder with an empty name, is told as attended by
    // nobody. An undefined name without an existing ticket means no conflict.
    if (existing || name !== undefined) tellHolder(name || nobodyAttending);
    else return false;
    return true;
  };
  const submit = async () => {
    // Also assures the compiler that queueId and connection are set in what follows.
    if (!ready) return;
    const written = typed.trim();
    // Filled from inside the work, as the result of run is used only to tell whether it succeeded.
    let ticket: Ticket | undefined;
    const made = await run(
      async () => {
        // Without a contact the number goes out as typed, merely trimmed. It serves as the name
        // too, unless one was entered on the number tab.
        ticket = await createTicket({
          queueId,
          whatsappId: connection.id,
          userId: user.id,
          recipient: known ?? { number: written, name: (tab === "number" && name.trim()) || written },
        }).catch((failure) => {
          // A timeout gets a text that the agent can act on. Other failures pass unchanged,
          // because tellConflict reads the ticket or its holder from them.
          throw asFailure(failure).code === "ECONNABORTED" ? new Error(tookTooLong) : failure;
        });
      },
      { onFailure: tellConflict },
    );
    // After a failure the dialog stays open with what was entered.
    if (made) onClose(ticket);
  };

  return (
    <DialogFrame
      title={t("newTicketModal.title")}
      subtitle={t("newTicketModal.subtitle")}
      closeText={t("newTicketModal.close")}
      busy={saving}
      onClose={() => onClose()}
    >
      <DialogForm onSubmit={() => void submit()}>
        <DialogContent className={styles.content}>
          {given ? (
            <div className={styles.given}>
              <strong>{given.name}</strong>
              <span>{given.number}</span>
            </div>
          ) : (
            <Tabs
              value={tab}
              variant="fullWidth"
              aria-label={t("newTicketModal.recipientType")}
              onChange={(_event, chosen: typeof tab) => {
                setTab(chosen);
                // The contact and the search text are dropped on a change of tab, as the search
                // field starts empty when it is drawn again. The number and the name are kept.
                setContact(null);
                setText("");
              }}
            >
              <Tab value="existing" label={t("newTicketModal.existingContact")} />
              <Tab value="number" label={t("newTicketModal.newNumber")} />
            </Tabs>
          )}
          {!given && tab === "existing" && (
            <ContactSearch contact={contact} onContact={setContact} onText={setText} />
          )}
          {tab === "number" && (
            <>
              <TextField
                autoFocus
                size="small"
                type="tel"
                label={t("newTicketModal.phone")}
                value={number}
                error={number !== "" && !phoneValid}
                helperText={t(`newTicketModal.${number && !phoneValid ? "phoneError" : "phoneHelp"}`)}
                onChange={({ target }) => setNumber(target.value)}
                slotProps={{ htmlInput: { maxLength: 25 } }}
              />
              <TextField
                size="small"
                label={t("newTicketModal.contactName")}
                value={name}
                onChange={({ target }) => setName(target.value)}
                slotProps={{ htmlInput: { maxLength: 120 } }}
              />
            </>
          )}
          {!given && (
            <p className={styles.hint}>
              {t(`newTicketModal.${tab === "number" ? "newNumberHelp" : "searchHelp"}`)}
            </p>
          )}
          <h3>{t("newTicketModal.routing")}</h3>
          <RoutingFields
            queues={user.queues ?? []}
            queueId={queueId}
            onQueue={onQueue}
            connections={connections}
            connection={connection}
            onConnection={setConnectionId}
            loading={loading}
            failed={Boolean(error) && !loading}
            onRetry={reload}
          />
        </DialogContent>
        <FormActions
          onClose={() => onClose()}
          submitText={t("newTicketModal.buttons.ok")}
          canSubmit={Boolean(ready)}
        />
      </DialogForm>
    </DialogFrame>
  );
}

/** Starts a conversation with a known contact or with a number. */
export function NewTicketModal({ modalOpen, ...opening }: Props) {
  const queues = useSession().user.queues ?? [];
  // Kept here, outside the dialog, so the queue is still chosen at the next opening while this
  // component stays mounted.
  const [chosenId, setChosenId] = useState<number>();
  const only = queues.length === 1 ? queues[0] : undefined;
  // Looked up among the agent's present queues, so an id that is no longer there doesn't count. A
  // single queue is taken unasked; with two or more the agent has to choose.
  const queue = queues.find(({ id }) => id === chosenId) ?? only;
  return modalOpen ? <NewTicketDialog {...opening} queueId={queue?.id} onQueue={setChosenId} /> : null;
}
