import type { Ticket } from "../tickets/ticket";

export interface GroupOption {
  /** The group's number, by which its conversations are found. */
  value: string;
  label: string;
  queueName: string;
}

const inOrder = new Intl.Collator("pt-BR", { sensitivity: "base" });

/** One entry for each group that has a conversation. */
export function groupOptions(tickets: Pick<Ticket, "contact" | "queue">[]): GroupOption[] {
  const byNumber = new Map<string, GroupOption>();
  for (const { contact, queue } of tickets) {
    const value = String(contact?.number ?? "");
    if (!value || byNumber.has(value)) continue;
    const label = contact.name || `Grupo ${value.slice(-6)}`;
    byNumber.set(value, { value, label, queueName: queue?.name ?? "" });
  }
  return [...byNumber.values()].sort((a, b) => inOrder.compare(a.label, b.label));
}
