import { isSet } from "../../core/data/isSet";
import type { Contact } from "./contact";

type Shown = Partial<Pick<Contact, "name" | "pushName" | "number" | "lid" | "isGroup">> | null | undefined;

const nobody = "Contato sem identificação";
/** Names that automations write when they know none. */
const placeholders = [
  "",
  "undefined",
  "null",
  "nan",
  ".",
  "-",
  "?",
  "contato",
  "contato sem número confirmado",
  "contato sem identificação",
  "número não confirmado",
];
/** Marks the WhatsApp addresses that stand for a real telephone. */
const phoneAddress = "@s.whatsapp.net";
const hiddenAddress = "@lid";
const webVisitor = /^webchat:([^:]*):\d+$/;

export const digitsOf = (text: unknown): string => String(text ?? "").replace(/\D/g, "");
/** The digits before the server of an address and before the device that wrote. */
const userDigits = (address: string | null | undefined) =>
  digitsOf(
    String(address ?? "")
      .split("@")[0]!
      .split(":")[0],
  );

function hidesPhone(contact: NonNullable<Shown>): boolean {
  const number = String(contact.number ?? "");
  if (number.toLowerCase().endsWith(hiddenAddress)) return true;
  const identity = userDigits(contact.lid);
  return identity !== "" && (digitsOf(number) === "" || userDigits(number) === identity);
}

/** The digits to show or dial; empty when the contact has no telephone that can be used. */
export function contactPhoneNumber(contact: Shown): string {
  if (!contact || isSet(contact.isGroup) || hidesPhone(contact)) return "";
  const number = String(contact.number ?? "");
  const visitor = webVisitor.exec(number);
  if (visitor) {
    const digits = digitsOf(visitor[1]);
    if (digits.length === 10 || digits.length === 11) return `55${digits}`;
    return digits.length >= 12 && digits.length <= 15 ? digits : "";
  }
  if (number.includes("@") && !number.endsWith(phoneAddress)) return "";
  return userDigits(number);
}

/** The name of the person or group, when what stands there is one. */
export function usableContactName(contact: Shown): string {
  if (!contact) return "";
  const ownDigits = [userDigits(contact.number), userDigits(contact.lid)];
  for (const candidate of [contact.name, contact.pushName]) {
    const name = String(candidate ?? "").trim();
    const lower = name.toLowerCase();
    if (placeholders.includes(lower)) continue;
    if (isSet(contact.isGroup)) return name;
    if (lower.endsWith(hiddenAddress) || lower.endsWith(phoneAddress)) continue;
    const onlyTheNumber = /^[+\d\s().-]+$/.test(name) && ownDigits.includes(digitsOf(name));
    if (!onlyTheNumber) return name;
  }
  return "";
}

/** A Brazilian number as people write it; anything else as it is. */
export function formatPhoneWithCountry(value: string | number | null | undefined): string {
  const [, area, start, end] = /^55(\d{2})(\d{4,5})(\d{4})$/.exec(digitsOf(value)) ?? [];
  return area ? `+55 (${area}) ${start}-${end}` : String(value ?? "");
}

/** What a conversation is called everywhere; never empty. */
export function contactDisplayName(contact: Shown): string {
  return usableContactName(contact) || formatPhoneWithCountry(contactPhoneNumber(contact)) || nobody;
}

/** The line under the name. */
export function contactDisplayNumber(contact: Shown): string {
  const phone = contactPhoneNumber(contact);
  if (phone) return formatPhoneWithCountry(phone);
  const number = String(contact?.number ?? "");
  return number.startsWith("webchat:") ? "Visitante do site" : number;
}
