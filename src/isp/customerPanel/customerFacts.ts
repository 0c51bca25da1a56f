import type { Contact } from "../../administration/contacts/contact";
import {
  contactDisplayName,
  contactPhoneNumber,
  formatPhoneWithCountry,
} from "../../administration/contacts/contactDisplay";
import { formatBrl } from "../../core/format/numbers";
import { safeLink } from "../../core/http/addresses";
import type { IspTicketContext } from "./ispContext";

const absent = [
  "",
  "-",
  "--",
  "nao informado",
  "não informado",
  "nao identificado",
  "não identificado",
  "nao vinculado",
  "não vinculado",
  "null",
  "undefined",
];

/** Whether a value says something. Providers' systems write words where they know nothing. */
export const isPresentValue = (value: unknown): boolean =>
  value !== null && value !== undefined && !absent.includes(String(value).trim().toLowerCase());

const present = <T>(value: T) => (isPresentValue(value) ? value : undefined);

/** An amount comes written already, or as a number. */
export const amountText = <Amount>(amount: Amount) =>
  typeof amount === "number" ? formatBrl(amount) : amount;

export const textOf = (...values: unknown[]): string => {
  const found = values.find(Boolean);
  return found ? String(found) : "";
};

/** The provider's system answers so when it needs a document first, which says nothing of the customer. */
export const asksForDocument = (failure: string | null | undefined): boolean =>
  /informe um (cpf|cnpj)|1[14] d[ií]gitos/i.test(failure ?? "");

export interface CustomerFacts {
  contact: Partial<Contact>;
  phone: string;
  shownPhone: string;
  shownName: string;
  provider: string;
  /** Somebody is known behind the conversation. */
  linked: boolean;
  /** The provider's system has them for certain. */
  confirmed: boolean;
  /** "123 - Fibra 500". */
  contract: string;
  plan: string;
  /** How the contract stands, or else the service. */
  status: string;
  /** Where their record can be opened. */
  erpLink: string;
}

/** What follows from a conversation's contact and from what the provider's system answered. */
export function customerFacts(given: Partial<Contact>, context: IspTicketContext): CustomerFacts {
  const { customer, contract, service, identification, manualIdentification } = context;
  const same = !context.contact?.id || String(context.contact.id) === String(given.id);
  const contact = same ? { ...given, ...context.contact } : given;
  const phone = contactPhoneNumber(contact);
  const digits = String(customer?.document ?? "").replace(/\D/g, "").length;
  const parts = contract ? [present(contract.id), present(contract.plan || contract.name)] : [];
  return {
    contact,
    phone,
    shownPhone: phone ? formatPhoneWithCountry(phone) : "Número não confirmado",
    shownName: contactDisplayName(contact),
    provider: context.erpProvider || "ERP",
    linked:
      identification?.status === "identified" || isPresentValue(customer?.document) || Boolean(customer?.id),
    confirmed:
      digits === 11 ||
      digits === 14 ||
      isPresentValue(contract?.id) ||
      isPresentValue(manualIdentification?.externalContractId),
    contract: parts.filter(Boolean).join(" - "),
    plan: textOf(service?.planName, contract?.plan),
    status: textOf(contract?.status, service?.serviceStatus),
    erpLink: textOf(
      ...[customer, contract]
        .flatMap((one) => [one?.hubsoftUrl, one?.urlHubsoft, one?.externalUrl, one?.url])
        .map((address) => safeLink(address)),
    ),
  };
}

const alerting = /erro|bloq|venc/;
const inactive = /inativ|desativ|desabilit|inactive/;
const active = /ativo|online|aberto/;

/** The tone of a status by its words. "Inativo" holds the word "ativo" and means the opposite. */
export function statusChipColor(status: string | number): "danger" | "primary" | "neutral" {
  const text = String(status).toLowerCase();
  if (alerting.test(text)) return "danger";
  return active.test(text) && !inactive.test(text) ? "primary" : "neutral";
}
