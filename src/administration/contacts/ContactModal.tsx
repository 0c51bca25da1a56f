import { api, body } from "../../core/http/api";
import { t } from "../../core/i18n/t";
import { LoadedDialog } from "../../core/kit/dialog/LoadedDialog";
import { ContactForm } from "./ContactForm";
import type { Contact } from "./contact";

interface Props {
  open: boolean;
  /** The contact to edit; without one the dialog adds a contact. */
  contactId?: number | null;
  /** What a new contact begins with. */
  initialValues?: Partial<Contact>;
  onClose: () => void;
  /** Receives the contact that was added. */
  onSave?: (contact: Contact) => void;
}

/** Adds a contact, or edits one. */
export function ContactModal({ open, contactId, onClose, ...opening }: Props) {
  return (
    <LoadedDialog<Contact>
      open={open}
      onClose={onClose}
      recordId={contactId}
      load={(signal) => api.get<Contact>(`/contacts/${contactId}`, { signal }).then(body)}
      title={() => t(contactId ? "contactModal.title.edit" : "contactModal.title.add")}
      maxWidth="md"
    >
      {(record, save) => <ContactForm record={record} {...opening} save={save} onClose={onClose} />}
    </LoadedDialog>
  );
}
