import { ContactMessageCard } from "../../contact/ContactMessageCard";
import type { Message } from "../message";
import { readSharedContact } from "../messageMedia";

interface Props {
  message: Message;
  readOnly: boolean;
}

/** A person whom somebody has shared; where conversations are only read, nothing can be begun with them. */
export function SharedContact({ message, readOnly }: Props) {
  const { name, number } = readSharedContact(message.body ?? "");
  if (!readOnly) return <ContactMessageCard contact={name} numbers={number} />;
  return (
    <div>
      <strong>{name || "Contato compartilhado"}</strong>
      <div>{number || "Telefone não informado"}</div>
    </div>
  );
}
