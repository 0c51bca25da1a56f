/*
 * Shows a dialog with the contact form, empty or prefilled for a new contact and filled from the
 * back end for an existing one. When editing, the form waits for the stored record; until then
 * placeholder rows stand in its place, or a failure with a retry. The form works with the save
 * state that is created here.
 */
import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useId } from "react";
import type { Contact } from "../../administration/contacts/contact";
import { api, body } from "../../core/http/api";
import { t } from "../../core/i18n/t";
import { LoadFailure } from "../../core/kit/LoadFailure";
import { SkeletonRows } from "../../core/kit/SkeletonRows";
import { useLoad } from "../../core/kit/useLoad";
import { useSave } from "../../core/kit/useSave";
import { ContactForm } from "./ContactForm";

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
  const titleId = useId();
  const narrow = useMediaQuery("(width < 600px)");
  // Held here and not in the form, because the dialog itself must refuse to close while a save
  // runs.
  const save = useSave();
  // A null key means that there is nothing to read: the dialog is closed, or a contact is being
  // added.
  const stored = useLoad(open && contactId ? contactId : null, (signal) =>
    api.get<Contact>(`/contacts/${contactId}`, { signal }).then(body),
  );
  // The key on the form gives each contact a fresh one, so fields typed for one contact do not
  // carry over to another.
  return (
    <Dialog
      open={open}
      onClose={() => save.saving || onClose()}
      maxWidth="md"
      fullWidth
      fullScreen={narrow}
      aria-labelledby={titleId}
      transitionDuration={{ exit: 0 }}
    >
      <DialogTitle id={titleId}>
        {t(contactId ? "contactModal.title.edit" : "contactModal.title.add")}
      </DialogTitle>
      {!contactId || stored.data ? (
        <ContactForm
          key={contactId}
          {...(stored.data && { record: stored.data })}
          {...opening}
          save={save}
          onClose={onClose}
        />
      ) : (
        <DialogContent dividers>
          {stored.error ? <LoadFailure onRetry={stored.reload} /> : <SkeletonRows />}
        </DialogContent>
      )}
    </Dialog>
  );
}
