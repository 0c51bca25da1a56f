import { z } from "zod";
import { shortText } from "../../core/kit/form/shortText";
import type { RecordEvent } from "../../core/realtime/realtimeEvents";
import { splitNumber } from "./phoneNumber";

/** Somebody to whom a contact list's campaigns go. */
export interface ContactListItem {
  id: number;
  name: string;
  /** The country's digits followed by the national number's. */
  number: string;
  email?: string | null;
  /** The number was found on WhatsApp. */
  isWhatsappValid?: boolean;
  contactListId?: number | string;
  companyId?: number;
}

/** Many records of a list have changed at once. */
interface Reload {
  action: "reload";
  records: ContactListItem[];
}

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    ContactListItem: RecordEvent<ContactListItem> | Reload;
    [ofOneList: `ContactListItem-${string}`]: Reload;
  }
}

/** A country alone, which stays in the field when its number is deleted, is no number. */
const typedNumber = (number: string) => (splitNumber(number).local ? number : "");

export const contactListItemSchema = z.object({
  name: shortText(2, 50),
  number: z
    .string()
    .refine((number) => !typedNumber(number) || number.length >= 10, "Número inválido")
    .max(20, "Número muito longo"),
  email: z.literal("").or(z.email("Invalid email")),
});

type ContactListItemValues = z.infer<typeof contactListItemSchema>;

export const contactListItemValues = (item: Partial<ContactListItem> = {}): ContactListItemValues => ({
  name: item.name ?? "",
  number: String(item.number ?? ""),
  email: item.email ?? "",
});

export const contactListItemBody = (values: ContactListItemValues) => ({
  ...values,
  number: typedNumber(values.number),
});
