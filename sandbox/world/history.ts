import type { Ticket } from "../../src/attendance/tickets/ticket";
import type { Message } from "../../src/conversation/messages/message";
import type { Company } from "./company";

export type HistoryKind = "event" | "closed" | "customer" | "agent" | "automation" | "note";

export interface HistoryItem {
  id: string;
  kind: HistoryKind;
  at: string;
  text?: string;
  author?: string;
  flowName?: string;
  media?: { kind: string; key: string; name: string };
  buttons?: string[];
  event?: { title: string };
  closure?: { by: string; reason: string; score: number | null };
}

/** The calendar day of a moment in the zone in which the history is read. */
export const historyDay = (at: string) =>
  new Date(at).toLocaleDateString("sv-SE", { timeZone: "America/Bahia" });

function kindOf({ fromMe, authorType, channelType, mediaType }: Message): HistoryKind {
  if (channelType === "internal") return "note";
  if (mediaType === "system") return "event";
  if (!fromMe) return "customer";
  return authorType === "AUTOMACAO" ? "automation" : "agent";
}

const optionLine = /^[a-z]+_[^\s.]*\.\s+(.+)$/;

function itemOf(message: Message): HistoryItem {
  const { id, ticketId, createdAt: at, body = "", authorName, automationFlowName, mediaUrl } = message;
  const kind = kindOf(message);
  const lines = message.fromMe ? body.split("\n") : [];
  const buttons = lines.flatMap((line) => optionLine.exec(line)?.[1] ?? []);
  const name = mediaUrl?.split("/").at(-1)?.replace(/^\d+_/, "");
  return {
    id: `${ticketId}-${id}`,
    kind,
    at,
    text: buttons.length
      ? lines.filter((line) => !optionLine.test(line)).join("\n")
      : name === body
        ? ""
        : body,
    ...(authorName && { author: authorName }),
    ...(automationFlowName && { flowName: automationFlowName }),
    ...(name && { media: { kind: message.mediaType ?? "document", key: String(id), name } }),
    ...(buttons.length && { buttons }),
    ...(kind === "event" && { event: { title: body } }),
  };
}

/** What the customer said of the service, for about half of the finished conversations. */
export const scoreOf = ({ id, status }: Ticket) => (status === "closed" && id % 2 ? 3 + (id % 3) : null);

/** Why conversations were finished, as far as somebody said. */
export const closingReasons = new WeakMap<Ticket, string>();

export const closingReason = (ticket: Ticket) =>
  closingReasons.get(ticket) ?? "Finalizado pelo painel sem inserir no CRM";

/** Everything that happened in a conversation, oldest first. */
export function historyOf(company: Company, ticket: Ticket): HistoryItem[] {
  const items = (company.messages.get(ticket.id) ?? []).map(itemOf);
  const opened: HistoryItem = {
    id: `${ticket.id}-opened`,
    kind: "event",
    at: ticket.createdAt,
    event: { title: "Atendimento iniciado" },
    ...(ticket.queue && { text: `Fila ${ticket.queue.name}` }),
  };
  const closed: HistoryItem = {
    id: `${ticket.id}-closed`,
    kind: "closed",
    at: ticket.updatedAt,
    closure: { by: ticket.user?.name ?? "Automação", reason: closingReason(ticket), score: scoreOf(ticket) },
  };
  return [opened, ...items, ...(ticket.status === "closed" ? [closed] : [])];
}
