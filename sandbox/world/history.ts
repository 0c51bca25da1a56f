/*
 * Turns a ticket with its messages, calls and closing into the timeline that a person reads.
 * historyOf is the entry: itemOf translates each message with the help of kindOf and textOf,
 * callsOf adds a made-up telephone call to some tickets, and the whole is put in order of time.
 * Scores and calls are derived from the ticket's id, so the same ticket shows the same ones each
 * time. historyDay and scoreOf also serve the dashboard figures.
 */
import type { Ticket } from "../../src/attendance/tickets/ticket";
import type { HistoryCall, TicketHistoryItem } from "../../src/conversation/history/ticketHistory";
import type { Message } from "../../src/conversation/messages/message";
import { type Company, companyState } from "./company";
import { summaryOf } from "./messages";

/**
 * The Swedish locale writes a date as YYYY-MM-DD, which can be compared as text. Bahia is three
 * hours behind UTC, so 2026-01-02T01:00Z belongs to 2026-01-01.
 */
const days = new Intl.DateTimeFormat("sv-SE", { timeZone: "America/Bahia" });

/** The calendar day of a moment in the zone in which the history is read. */
export const historyDay = (at: string) => days.format(new Date(at));

/**
 * A media type that is not listed here is shown as a document by itemOf.
 */
const mediaKinds: Record<string, string> = {
  image: "image",
  imageMessage: "image",
  sticker: "sticker",
  audio: "audio",
  ptt: "audio",
  video: "video",
  gif: "video",
};

/**
 * The first match decides, so the order matters: an internal note is also written by an agent, and
 * would pass for a reply to the customer if the channel were not checked first.
 */
function kindOf({ fromMe, authorType, channelType, mediaType, body }: Message): TicketHistoryItem["kind"] {
  if (channelType === "internal") return "note";
  if (mediaType === "system" || mediaType === "call_log") return "event";
  if (!fromMe) return "customer";
  if (authorType !== "AUTOMACAO") return "agent";
  return body?.includes("assistente virtual") ? "ai" : "automation";
}

/**
 * Takes the label from a menu line: "flow_option:2. Suporte" gives "Suporte".
 */
const optionLine = /^flow_option:[^\s.]*\.\s+(.+)$/;

/** What a person reads of a message, without what the channels put around it. */
function textOf(message: Message, fileName: string | undefined): string {
  const { body = "", mediaType, isDeleted, quotedMsg } = message;
  if (isDeleted) return `Mensagem apagada: ${body}`;
  if (mediaType === "reactionMessage") return `Reagiu com ${body}`;
  if (mediaType === "locationMessage") return `Localização: ${body.split("|").at(-1)?.replace("\\n", ", ")}`;
  if (mediaType === "contactMessage" || mediaType === "vcard") return `Contato: ${summaryOf(message)}`;
  // Some files carry their stored name as the body; the media entry already shows a name, so the
  // text stays empty.
  if (fileName && body === message.mediaUrl?.split("/").at(-1)) return "";
  // A customer's choice arrives as the bare option key. The quoted menu is searched for its line,
  // so "flow_option:2" reads as "Suporte"; without a match the body stays as it is.
  const chosen = quotedMsg?.body?.split("\n").find((line) => line.startsWith(`${body}. `));
  return chosen ? (optionLine.exec(chosen)?.[1] ?? body) : body;
}

function itemOf(message: Message): TicketHistoryItem {
  const { id, ticketId, createdAt: at, authorName, automationFlowName, mediaUrl, mediaType } = message;
  const kind = kindOf(message);
  const sentAs = /"fileName":"([^"]+)"/.exec(message.dataJson ?? "")?.[1];
  // The name under which the file was sent comes first. Otherwise the address gives it, without
  // the number that storeFile puts before it: "1700000000000_foto.png" becomes "foto.png".
  const name = mediaUrl ? (sentAs ?? mediaUrl.split("/").at(-1)?.replace(/^\d+_/, "")) : undefined;
  const text = textOf(message, name);
  // Only our own messages can offer a menu. Its option lines become buttons and are taken out of
  // the text further down.
  const lines = message.fromMe ? text.split("\n") : [];
  const buttons = lines.flatMap((line) => optionLine.exec(line)?.[1] ?? []);
  return {
    id: `${ticketId}-${id}`,
    kind,
    at,
    text: buttons.length ? lines.filter((line) => !optionLine.test(line)).join("\n") : text,
    ...(authorName && { author: authorName }),
    ...(automationFlowName && { flowName: automationFlowName }),
    ...(name && { media: { kind: mediaKinds[mediaType ?? ""] ?? "document", key: String(id), name } }),
    ...(buttons.length && { buttons }),
    ...(kind === "event" && { event: { title: text || "Chamada de voz perdida" } }),
  };
}

/** What the customer said of the service, for about half of the finished conversations. */
export const scoreOf = ({ id, status }: Ticket) => (status === "closed" && id % 2 ? 3 + (id % 3) : null);

/** Why conversations were finished, as far as somebody said. */
export const closingReasons = new WeakMap<Ticket, string>();

/**
 * Reasons are held by the ticket object itself, so a copy of a ticket would get the default text.
 */
export const closingReason = (ticket: Ticket) =>
  closingReasons.get(ticket) ?? "Finalizado pelo painel sem inserir no CRM";

type LinkedCall = HistoryCall & { at: string; digits: string[]; result: string };

const firstTicket = companyState(({ tickets }) => tickets[0]?.id ?? 0);

/** A company's first conversation and every fourth after it had a telephone call, some of them unanswered. */
export function callsOf(company: Company, { id, createdAt }: Ticket): LinkedCall[] {
  // Counted from the company's first ticket, since ids run on across companies.
  const place = id - firstTicket(company);
  if (place % 4) return [];
  // Of each twelve places only the ninth goes unanswered. Places 0, 4 and 8 have calls: 0 is
  // inbound and answered, 4 outbound and answered, 8 inbound and missed, with no duration, digits
  // or recording.
  const answered = place % 12 !== 8;
  return [
    {
      id,
      direction: place % 8 ? "outbound" : "inbound",
      at: new Date(Date.parse(createdAt) + 30_000).toISOString(),
      durationSec: answered ? 62 + (place % 180) : 0,
      status: answered ? "answered" : "no-answer",
      digits: answered ? ["2", "1"] : [],
      result: answered ? "Encaminhada para a fila" : "",
      ...(answered && { recordingId: id }),
    },
  ];
}

/** Everything that happened in a conversation, oldest first. */
export function historyOf(company: Company, ticket: Ticket): TicketHistoryItem[] {
  const opened: TicketHistoryItem = {
    id: `${ticket.id}-opened`,
    kind: "event",
    at: ticket.createdAt,
    event: { title: "Atendimento iniciado" },
    ...(ticket.queue && { text: `Fila ${ticket.queue.name}` }),
  };
  const calls = callsOf(company, ticket).map(
    ({ id, at, ...call }): TicketHistoryItem => ({ id: `${ticket.id}-call${id}`, kind: "call", at, call }),
  );
  const closed: TicketHistoryItem = {
    id: `${ticket.id}-closed`,
    kind: "closed",
    at: ticket.updatedAt,
    closure: { by: ticket.user?.name ?? "Automação", reason: closingReason(ticket), score: scoreOf(ticket) },
  };
  const said = (company.messages.get(ticket.id) ?? []).map(itemOf);
  // ISO times in UTC sort correctly as text. The sort is stable, so the opening stays ahead of a
  // message with the same time.
  const between = [opened, ...said, ...calls].sort((a, b) => a.at.localeCompare(b.at));
  // The closing is added after sorting, which keeps it last even if a message bears a later time.
  return [...between, ...(ticket.status === "closed" ? [closed] : [])];
}
