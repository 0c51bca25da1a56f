import type { Ticket } from "./ticket";

type Keys = Pick<Ticket, "id" | "uuid">;

/** The key of the conversation that an address shows: its uuid, or its id in older links. */
export const openTicketKey = (path: string): string | undefined =>
  /^\/(?:tickets|atendimento\/[^/]+)\/([^/]+)\/?$/.exec(path)?.[1];

/** Whether an address shows conversations, and none of them open. */
export const isTicketList = (path: string): boolean =>
  /^\/(?:tickets|atendimento(?:\/[^/]+)?)\/?$/.test(path);

export const hasKey = ({ id, uuid }: Keys, key: string | undefined): boolean =>
  key !== undefined && (key === uuid || Number(key) === id);

/** Whether an address shows this conversation. */
export const isOpenTicket = (path: string, ticket: Keys): boolean => hasKey(ticket, openTicketKey(path));
