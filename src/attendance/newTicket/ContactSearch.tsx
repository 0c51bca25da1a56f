import { useState } from "react";
import { ContactModal } from "../../administration/contacts/ContactModal";
import type { Contact } from "../../administration/contacts/contact";
import { ContactBox } from "../../conversation/contact/ContactBox";
import { t } from "../../core/i18n/t";
import { contactFromText } from "./newTicket";

interface Props {
  contact: Contact | null;
  onContact: (contact: Contact | null) => void;
  /** What was typed; a number may be used without any contact. */
  onText: (text: string) => void;
}

/** Finds a contact of the company, or makes one on the way. */
export function ContactSearch({ contact, onContact, onText }: Props) {
  const [adding, setAdding] = useState<string | null>(null);
  return (
    <>
      <ContactBox
        contact={contact}
        onContact={onContact}
        onText={onText}
        onAdd={setAdding}
        addText={(name) => `${t("newTicketModal.add")} ${name}`}
      />
      {adding !== null && (
        <ContactModal
          open
          initialValues={contactFromText(adding)}
          onClose={() => setAdding(null)}
          onSave={onContact}
        />
      )}
    </>
  );
}
