import type { Ticket } from "../../attendance/tickets/ticket";

/** Whether an address shows this conversation. */
export function isOpenTicket(path: string, { id, uuid }: Pick<Ticket, "id" | "uuid">): boolean {
  const key = /^\/(?:tickets|atendimento\/[^/]+)\/([^/]+)\/?$/.exec(path)?.[1];
  return key !== undefined && (key === uuid || Number(key) === id);
}
