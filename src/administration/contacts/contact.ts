import type { RecordEvent } from "../../core/realtime/realtimeEvents";

/** A free field of a contact, under a name that the agent gave it. */
export interface ContactExtraInfo {
  id?: number;
  name: string;
  value: string;
}

/** A customer, or a group, with whom the company talks. */
export interface Contact {
  id: number;
  name: string;
  /** The name that the customer gave on WhatsApp. */
  pushName?: string | null;
  number: string;
  /** The linked identity that hides the telephone number. */
  lid?: string | null;
  email?: string | null;
  profilePicUrl?: string | null;
  urlPicture?: string | null;
  isGroup?: boolean;
  remoteJid?: string | null;
  birthday?: string | null;
  disableBot?: boolean;
  extraInfo?: ContactExtraInfo[];
  companyId?: number;
  active?: boolean;
  /** The latest stands last. */
  tickets?: { id: number; updatedAt: string }[];
}

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    contact: RecordEvent<Contact, "contact", "contactId">;
  }
}
