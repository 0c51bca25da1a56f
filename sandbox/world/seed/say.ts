import type { Ticket } from "../../../src/attendance/tickets/ticket";
import type { Message } from "../../../src/conversation/messages/message";
import type { Company } from "../company";
import { writeMessage } from "../messages";

const kinds: Record<string, string> = {
  jpg: "image",
  png: "image",
  webp: "sticker",
  ogg: "audio",
  mp3: "audio",
  webm: "video",
  pdf: "document",
};

/** The fields of a line such as "> [fatura.pdf] Aqui está", which an agent says. */
export function readLine(line: string): Partial<Message> {
  const [, side, file, text = ""] = /^(?:([<>]) )?(?:\[([^\]]+)\] ?)?([\s\S]*)$/.exec(line) ?? [];
  const fields: Partial<Message> = { fromMe: side === ">", body: text || file || "" };
  if (!file) return fields;
  const mediaType = kinds[file.split(".").at(-1) ?? ""] ?? "document";
  const document = { fileName: file, fileLength: 17_717, mimetype: "application/pdf" };
  return {
    ...fields,
    mediaType,
    mediaUrl: `/public/media/${file}`,
    ...(mediaType === "document" && { dataJson: JSON.stringify({ message: { documentMessage: document } }) }),
  };
}

interface Talking {
  /** When the first line is said, and how long until each next one. */
  start: number;
  pace: () => number;
  /** Who speaks for the company: an agent, or the automation. */
  agent?: { name: string };
  /** Customers whose last lines nobody has read yet. */
  unread?: boolean;
  /** Who writes in a group. */
  sender?: () => Message["contact"];
}

/** Lets customer and company say these lines, and gives the time of the last one. */
export function say(company: Company, ticket: Ticket, lines: string[], talking: Talking): number {
  const { start, pace, agent, unread, sender } = talking;
  const author: Partial<Message> = agent
    ? { authorType: "OPERADOR", authorName: agent.name }
    : { authorType: "AUTOMACAO", automationFlowName: ticket.operational?.flowName ?? "Recepção" };
  let at = start;
  for (const [place, line] of lines.entries()) {
    const fields = readLine(line);
    // What has been answered has been read.
    const read = !unread || lines.slice(place).some((later) => later.startsWith(">"));
    if (place) at += pace();
    writeMessage(company, ticket, {
      ...fields,
      ...(fields.fromMe ? { ...author, ack: 4 } : { read, ...(sender && { contact: sender() ?? null }) }),
      createdAt: new Date(at).toISOString(),
    });
  }
  return at;
}
