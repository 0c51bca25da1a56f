import { z } from "zod";
import { isSet } from "../../core/data/isSet";
import { asList } from "../../core/data/records";
import { shortText } from "../../core/kit/form/shortText";
import type { Contact } from "./contact";
import { isChatAddress } from "./phoneNumber";

export const contactModalSchema = z.object({
  name: shortText(2, 50),
  number: z
    .string()
    .min(1, "Informe o número")
    .refine(
      (number) => isChatAddress(number) || (number.length >= 10 && number.length <= 20),
      "Número inválido",
    ),
  email: z.literal("").or(z.email("Email inválido")),
  /** "YYYY-MM-DD", or empty. */
  birthday: z.string(),
  disableBot: z.boolean(),
  extraInfo: z.array(z.object({ id: z.number().optional(), name: z.string(), value: z.string() })),
});

export type ContactValues = z.infer<typeof contactModalSchema>;

/** The day of a birthday, which may come as the moment at which it began in UTC. */
export function birthdayOf(stored: string | null | undefined): string {
  if (!stored || /^\d{4}-\d{2}-\d{2}$/.test(stored)) return stored ?? "";
  const moment = new Date(stored);
  return Number.isNaN(moment.getTime()) ? "" : moment.toISOString().slice(0, 10);
}

export function contactValues(contact: Partial<Contact> = {}): ContactValues {
  return {
    name: contact.name ?? "",
    number: String(contact.number ?? ""),
    email: contact.email ?? "",
    birthday: birthdayOf(contact.birthday),
    disableBot: isSet(contact.disableBot),
    extraInfo: asList(contact.extraInfo).map(({ id, name, value }) => ({
      ...(id && { id: Number(id) }),
      name: name ?? "",
      value: value ?? "",
    })),
  };
}

/** What is saved: the whole record as it was read, with the form's fields over it. */
export function contactBody(record: Contact | undefined, values: ContactValues) {
  /** What was never filled in stays as the record has it. */
  const optional = (field: "email" | "birthday") =>
    values[field] || (record && !record[field] ? record[field] : "");
  return { ...record, ...values, email: optional("email"), birthday: optional("birthday") };
}
