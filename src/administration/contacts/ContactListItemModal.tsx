/*
 * Adds or edits one entry of the contact list named in the address. The shared record dialog does
 * the loading, checking and saving; this code tells it how to read an entry, how to fill the
 * fields and what to send. Whether a contact id is given decides between the two modes.
 */
import { useParams } from "react-router";
import { t } from "../../core/i18n/t";
import { RecordDialog, type SavedHandler } from "../../core/kit/dialog/RecordDialog";
import { FormText } from "../../core/kit/form/FormText";
import { useSession } from "../../core/session/AuthContext";
import styles from "./ContactModal.module.css";
import {
  type ContactListItem,
  contactListItemBody,
  contactListItemSchema,
  contactListItemValues,
} from "./contactListItem";
import { createItem, readItem, updateItem } from "./contactListItemService";
import { FormPhone } from "./FormPhone";

/**
 * Two callbacks report a result: onSave is called here after an addition only, while onSaved is
 * passed on to the dialog.
 */
interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new contact. */
  contactId?: number;
  /** What a new contact begins with. */
  initialValues?: Partial<ContactListItem>;
  /** Receives the contact that was added. */
  onSave?: (item: ContactListItem) => void;
  /** For the list that shows it. */
  onSaved?: SavedHandler<ContactListItem>;
}

/** Adds a contact to the list whose page is open, or edits one of it. */
export function ContactListItemModal({ open, onClose, contactId, initialValues, onSave, onSaved }: Props) {
  // The fallback keeps the type a plain string where the route has no such part.
  const { contactListId = "" } = useParams();
  const { companyId } = useSession().user;
  return (
    <RecordDialog
      onSaved={onSaved}
      open={open}
      onClose={onClose}
      title={t(contactId ? "contactModal.title.edit" : "contactModal.title.add")}
      recordId={contactId}
      load={readItem}
      schema={contactListItemSchema}
      values={(item) => contactListItemValues(item ?? initialValues)}
      save={async (values, item, keep) => {
        // The company and list ids come last in the object, so they win over fields of the same
        // name from the form.
        const sent = { ...contactListItemBody(values), companyId, contactListId };
        // The dialog passes the entry only when one is being edited, so its absence means
        // creating.
        if (item) await updateItem(item.id, sent);
        else {
          // The created entry goes through the dialog's keep first, and what that returns is given
          // to onSave. If creating fails, neither is reached.
          const added = keep(await createItem(sent));
          onSave?.(added);
        }
      }}
      savedText={t("contactModal.success")}
      submitText={t(contactId ? "contactModal.buttons.okEdit" : "contactModal.buttons.okAdd")}
    >
      {({ control }) => (
        <>
          <h3 className={styles.heading}>{t("contactModal.form.mainInfo")}</h3>
          <FormText control={control} name="name" label={t("contactModal.form.name")} />
          <FormPhone control={control} name="number" label={t("contactModal.form.number")} />
          <FormText
            control={control}
            name="email"
            type="email"
            label={t("contactModal.form.email")}
            placeholder="Email address"
          />
        </>
      )}
    </RecordDialog>
  );
}
