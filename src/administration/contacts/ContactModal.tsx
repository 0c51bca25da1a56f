/*
 * Fits the contact form into the general record dialog, which is handed what to read, how a record
 * becomes form values, the schema and how to save. The save updates when the dialog passes a
 * contact and adds one otherwise. A number that the server turns down is tied to the number field,
 * either by a `FieldRefusal` thrown while adding or by the error codes listed in `refusals`.
 */
import { t } from "../../core/i18n/t";
import { RecordDialog, type SavedHandler } from "../../core/kit/dialog/RecordDialog";
import { FieldRefusal } from "../../core/kit/dialog/refusedField";
import { ContactFields } from "./ContactFields";
import type { Contact } from "./contact";
import { type ContactValues, contactBody, contactModalSchema, contactValues } from "./contactForm";
import { createContact, readContact, updateContact } from "./contactService";

interface Props {
  open: boolean;
  /** The contact to edit; without one the dialog adds a contact. */
  contactId?: number | null;
  /** What a new contact begins with. */
  initialValues?: Partial<Contact>;
  onClose: () => void;
  /** Receives the contact that was added. */
  onSave?: (contact: Contact) => void;
  /** For the list that shows it. */
  onSaved?: SavedHandler<Contact>;
}

async function addContact(values: ContactValues): Promise<Contact> {
  const answer = await createContact(contactBody(undefined, values));
  // Here the request has succeeded and the refusal stands in its answer; throwing keeps the rest
  // of the save, `keep` and `onSave`, from running with something that is no contact.
  if (answer.invalido) throw new FieldRefusal("number", t("backendErrors.ERR_WAPP_INVALID_CONTACT"));
  if (answer.alreadyExists) {
    const name = answer.existingContact?.name;
    const known = t("backendErrors.ERR_DUPLICATED_CONTACT");
    throw new FieldRefusal("number", name ? `${known} (${name})` : known);
  }
  return answer as Contact;
}

/** Adds a contact, or edits one. */
export function ContactModal({ open, contactId, initialValues, onClose, onSaved, onSave }: Props) {
  return (
    <RecordDialog
      onSaved={onSaved}
      open={open}
      onClose={onClose}
      title={t(contactId ? "contactModal.title.edit" : "contactModal.title.add")}
      maxWidth="md"
      recordId={contactId}
      load={readContact}
      schema={contactModalSchema}
      values={(contact) => contactValues(contact ?? initialValues)}
      save={async (values, contact, keep) => {
        // The contact that the dialog passes decides, not `contactId`, and it goes into the body
        // together with the values.
        if (contact) await updateContact(contact.id, contactBody(contact, values));
        else {
          // `keep` comes first, and its result is what `onSave` receives.
          const added = keep(await addContact(values));
          onSave?.(added);
        }
      }}
      savedText={t("contactModal.success")}
      submitText={t(contactId ? "contactModal.buttons.okEdit" : "contactModal.buttons.okAdd")}
      refusals={{ ERR_WAPP_INVALID_CONTACT: "number", ERR_DUPLICATED_CONTACT: "number" }}
    >
      {(form) => <ContactFields form={form} />}
    </RecordDialog>
  );
}
