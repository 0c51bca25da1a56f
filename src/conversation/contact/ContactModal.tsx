import type { Contact } from "../../administration/contacts/contact";

interface Props {
  open: boolean;
  contactId?: number | null;
  initialValues?: { name?: string; number?: string };
  onClose: () => void;
  onSave?: (contact: Contact) => void;
}

export function ContactModal(_props: Props) {
  return null;
}
