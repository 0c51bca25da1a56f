import type { Day } from "../../core/format/days";

/** What is typed about somebody, or a service, that the ERP doesn't know. */
export interface ManualEntry {
  customerName: string;
  phone: string;
  contractId: string;
  amount: number | null;
  dueDate: Day;
  paymentLink: string;
  orderType: string;
  closedAt: Day;
  reason: string;
  technician: string;
  notes: string;
}

export const manualEntryDefaults = (today: Day): ManualEntry => ({
  customerName: "",
  phone: "",
  contractId: "",
  amount: null,
  dueDate: today,
  paymentLink: "",
  orderType: "Atendimento",
  closedAt: today,
  reason: "",
  technician: "",
  notes: "",
});

/** The back end reads an amount as people write it, without points between the thousands: "1500,00". */
const writtenAmount = (amount: number | null) => (amount ?? 0).toFixed(2).replace(".", ",");

export function manualEntryBody(kind: "collection" | "post", entry: ManualEntry) {
  const { customerName, phone, contractId, notes } = entry;
  const { amount, dueDate, paymentLink } = entry;
  const { orderType, closedAt, reason, technician } = entry;
  const own =
    kind === "collection"
      ? { amount: writtenAmount(amount), dueDate, paymentLink }
      : { orderType, reason, technician, closedAt };
  return { customerName, phone, contractId, notes, ...own };
}
