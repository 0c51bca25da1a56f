import type { Contact } from "../../src/administration/contacts/contact";
import type { Queue } from "../../src/administration/queues/queue";
import type { ServiceHoursDay } from "../../src/administration/serviceHours/serviceHours";
import type { Tag } from "../../src/administration/tags/tag";
import type { Ticket } from "../../src/attendance/tickets/ticket";
import type { Whatsapp } from "../../src/channels/connections/whatsapp";
import type { Message } from "../../src/conversation/messages/message";
import type { User, UserCompany } from "../../src/core/session/user";

/** A member of staff with what only the back end knows. */
export interface Person extends User {
  password: string;
  /** The authenticator's secret, once two-factor codes are on. */
  twoFactorSecret?: string;
  emailConfirmed?: boolean;
  /** The key with which the central account panel keeps this person out. */
  centralRefusal?: string;
  /** What the start page says of whoever signs in so. */
  hint?: string;
}

/** One customer company with the records that most resources touch. Others keep theirs in `companyState`. */
export interface Company extends UserCompany {
  id: number;
  name: string;
  blocked?: boolean;
  users: Person[];
  queues: Queue[];
  tags: Tag[];
  contacts: Contact[];
  connections: Whatsapp[];
  tickets: Ticket[];
  /** By ticket. */
  messages: Map<number, Message[]>;
  settings: Map<string, string>;
  /** When the company serves, while its hours hold for all queues. */
  schedules?: ServiceHoursDay[];
}

/** A resource's own records: made when a company is first asked for them, kept as long as it. */
export function companyState<T>(make: (company: Company) => T): (company: Company) => T {
  const held = new WeakMap<Company, { state: T }>();
  return (company) => {
    let entry = held.get(company);
    if (!entry) {
      entry = { state: make(company) };
      held.set(company, entry);
    }
    return entry.state;
  };
}
