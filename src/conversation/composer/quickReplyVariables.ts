import { formatTime } from "../../core/format/dates";
import type { Sender } from "./sender";
import { agentDisplayName } from "./signature";

type Known = Pick<Sender, "ticketId" | "ticket" | "contact" | "user">;

function greeting(hour: number): string {
  if (hour < 12) return "Bom dia";
  return hour < 18 ? "Boa tarde" : "Boa noite";
}

/** Fills a ready text with what is known of the customer, the conversation and the agent. */
export function applyQuickReplyVariables(text: string | null | undefined, known: Known): string {
  const { ticketId, ticket, contact, user } = known;
  const now = new Date();
  const name = contact.name || ticket.contact?.name || "";
  const values = {
    "{{firstName}}": name.split(" ").find(Boolean) ?? name,
    "{{name}}": name,
    "{{ms}}": greeting(now.getHours()),
    "{{protocol}}": String(ticket.protocol || ticket.id || ticketId || ""),
    "{{hora}}": formatTime(now),
    "{{agent}}": agentDisplayName(user),
    "{{queue}}": ticket.queue?.name ?? "",
  };
  // In one pass: a customer who is called "{{agent}}" stays so.
  return (text ?? "")
    .replace(
      /\{\{\s*\w+\s*\}\}/g,
      (variable) => values[variable.replace(/\s/g, "") as keyof typeof values] ?? variable,
    )
    .trim();
}
