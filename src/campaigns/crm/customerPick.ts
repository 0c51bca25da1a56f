/*
 * Works out what the deal form holds after a contact or an ERP customer is chosen in it. Each
 * function takes the current values and the picks so far and returns new ones of both, changing
 * neither argument. The caller has to keep the returned picks and pass them to the next call,
 * because they tell which product and telephone came from an earlier choice and which were typed.
 */
import { formatPhone } from "../../core/format/formatPhone";
import type { DealValues } from "./crmDeal";

export interface FoundContact {
  id: number;
  name: string;
  number?: string | null;
  email?: string | null;
}

export interface FoundErpCustomer {
  id: string | number;
  name: string;
  phone?: string | null;
  provider?: string | null;
  contracts?: { id: string | number; plan?: string | null }[] | null;
}

interface ErpPick {
  customer: FoundErpCustomer;
  contract?: { id: string | number; plan?: string | null };
}

/** Whom the form was filled with so far: a contact, a customer of the ERP, or both. */
export interface Picked {
  contact?: FoundContact;
  erp?: ErpPick;
}

/**
 * A missing number on either side is no difference, so two picks are only parted when both have
 * one. The numbers are compared as formatPhone writes them, not as they were stored.
 */
const differ = (one: string | null | undefined, other: string | null | undefined): boolean =>
  Boolean(one && other) && formatPhone(one) !== formatPhone(other);

/** Somebody else's contact doesn't stay beside a customer with another telephone, nor the other way round. */
export function pickContact(
  values: DealValues,
  { erp }: Picked,
  contact: FoundContact,
): { values: DealValues; picked: Picked } {
  // Undefined when no ERP customer was picked; spreading it below then adds nothing.
  const other = erp && differ(erp.customer.phone, contact.number);
  // A product equal to the plan is taken as filled in from the contract and leaves with it; "Ponto
  // extra" beside the plan "Fibra 500" was typed and stays.
  const plan = erp?.contract?.plan ?? "";
  return {
    values: {
      ...values,
      ...(other && {
        erpCustomerId: "",
        erpContractId: "",
        erpProvider: "",
        product: values.product === plan ? "" : values.product,
      }),
      contactId: contact.id,
      contactName: contact.name,
      phone: contact.number ?? "",
      email: contact.email ?? "",
    },
    picked: other || !erp ? { contact } : { erp, contact },
  };
}

export function pickErpCustomer(
  values: DealValues,
  { contact, erp: former }: Picked,
  erp: ErpPick,
): { values: DealValues; picked: Picked } {
  // The contact's email goes with its id, but the telephone is settled separately below.
  const other = contact && differ(contact.number, erp.customer.phone);
  const formerPlan = former?.contract?.plan;
  // The number of the customer who was chosen before isn't this one's.
  const foreign = former && former.customer.id !== erp.customer.id && values.phone === former.customer.phone;
  // Emptied only if it is still the former contract's plan, which lets the new plan take its
  // place; typed text wins over the new plan.
  const product = formerPlan && values.product === formerPlan ? "" : values.product;
  return {
    values: {
      ...values,
      ...(other && { contactId: null, email: "" }),
      contactName: erp.customer.name,
      phone: erp.customer.phone || (foreign ? (contact?.number ?? "") : values.phone),
      erpCustomerId: String(erp.customer.id),
      erpContractId: erp.contract ? String(erp.contract.id) : "",
      erpProvider: erp.customer.provider ?? "",
      product: product || (erp.contract?.plan ?? ""),
    },
    picked: other || !contact ? { erp } : { contact, erp },
  };
}
