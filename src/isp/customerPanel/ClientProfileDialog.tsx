/*
 * Shows the form that stores a customer as a contact and links it to the ticket. Its first values
 * are merged from the stored contact, the provider's customer and the facts of the panel; saving
 * sends them with a telephone number that can be seen but not edited here. The same form serves
 * new and known contacts, and contact.id decides which title it has.
 */
import TextField from "@mui/material/TextField";
import { z } from "zod";
import type { Contact } from "../../administration/contacts/contact";
import { usableContactName } from "../../administration/contacts/contactDisplay";
import { readContact } from "../../administration/contacts/contactService";
import { RecordDialog } from "../../core/kit/dialog/RecordDialog";
import { FormText } from "../../core/kit/form/FormText";
import { type CustomerFacts, textOf } from "./customerFacts";
import { type ClientProfileForm, type IspCustomer, saveClientProfile } from "./ispContext";

/**
 * A name of spaces only is refused, because its trimmed text is empty. The check doesn't change
 * the value, so " Ana " is passed on with its spaces. The other fields may stay empty.
 */
const profileSchema: z.ZodType<ClientProfileForm, ClientProfileForm> = z.object({
  name: z.string().refine((name) => name.trim(), "Informe o nome"),
  document: z.string(),
  email: z.string(),
  observation: z.string(),
  tags: z.string(),
});

interface Props {
  ticketId: number;
  facts: CustomerFacts;
  customer: IspCustomer | null | undefined;
  onClose: () => void;
  onSaved: () => void;
}

/** Keeps the customer among the company's contacts, with the number that writes. */
export function ClientProfileDialog({ ticketId, facts, customer, onClose, onSaved }: Props) {
  const { contact, phone, shownPhone } = facts;
  // A masked document is no document.
  const shown = textOf(customer?.document);
  // A document such as "***123**" would otherwise be saved back as if it were the real one, so the
  // field starts empty instead.
  const document = shown.includes("*") ? "" : shown;
  // It is open for as long as it is mounted, so the caller closes it by no longer rendering it.
  // Until a stored contact is given, the values come from the panel's contact. Observation and
  // tags start empty even for a known contact. On saving, the panel's phone goes before the
  // customer's primary one, and an empty text is sent if both are missing.
  return (
    <RecordDialog<Contact, number, ClientProfileForm>
      open
      recordId={contact.id}
      load={readContact}
      onClose={onClose}
      about={facts.shownName}
      title={contact.id ? "Editar perfil do cliente" : "Adicionar aos contatos"}
      subtitle="O telefone atual será vinculado ao atendimento e ficará salvo nos contatos da revenda."
      schema={profileSchema}
      // The document is the provider's, whose slow system nobody waits for: it is what the panel has read last.
      values={(stored: Partial<Contact> = contact) => ({
        name: usableContactName(stored) || customer?.name || "",
        document,
        email: stored.email || "",
        observation: "",
        tags: "",
      })}
      save={(values) =>
        saveClientProfile(ticketId, { ...values, number: phone || customer?.phonePrimary || "" })
      }
      onSaved={onSaved}
      savedText="Contato salvo e vinculado ao atendimento."
      submitText="Salvar contato"
    >
      {({ control }) => (
        <>
          <TextField
            fullWidth
            size="small"
            label="Telefone/WhatsApp"
            value={phone ? shownPhone : ""}
            slotProps={{ input: { readOnly: true } }}
          />
          <FormText control={control} name="name" label="Nome" autoFocus />
          <FormText control={control} name="document" label="CPF/CNPJ" />
          <FormText control={control} name="email" label="E-mail" type="email" />
          <FormText control={control} name="tags" label="Tags" placeholder="Ex.: VIP, financeiro, suporte" />
          <FormText control={control} name="observation" label="Observação" multiline minRows={3} />
        </>
      )}
    </RecordDialog>
  );
}
