/*
 * Describes the answer that readTimeline fetches: a contact, some totals, and lists of tickets,
 * messages, notes and equipment. The parts are optional independently of each other, so a reader
 * needs a fallback for each.
 */
import type { Contact } from "./contact";

interface Named {
  name?: string | null;
}

type Text = string | null;

/** Everything that the company knows of a contact. Whatever there is none of may be missing. */
export interface ContactTimeline {
  contact?: Pick<Contact, "name" | "number"> | null;
  /**
   * Even when the summary is there, any single count may be absent.
   */
  summary?: { tickets?: number; messages?: number; notes?: number; equipments?: number };
  /**
   * Only id and status are certain in a ticket; the queue and the user can be null.
   */
  tickets?: {
    id: number;
    status: string;
    channelType?: Text;
    updatedAt?: Text;
    queue?: Named | null;
    user?: Named | null;
    lastMessage?: Text;
  }[];
  messages?: { id: number; fromMe?: boolean; mediaType?: Text; createdAt?: Text; body?: Text }[];
  notes?: { id: number; note?: Text; createdAt?: Text; user?: Named | null }[];
  equipments?: {
    id: number;
    product?: Named | null;
    status?: Text;
    serialNumber?: Text;
    macAddress?: Text;
    assetTag?: Text;
  }[];
}
