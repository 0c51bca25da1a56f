import type { User } from "../../core/session/user";

/** Somebody who takes part in an internal conversation. */
export interface RareUser {
  userId: number;
  /** Messages that this participant has not read yet. */
  unreads?: number;
  user?: Pick<User, "id" | "name"> & Partial<Pick<User, "online" | "email" | "profile">>;
}

/** A conversation between members of staff. */
export interface InternalRare {
  id: number;
  /** The key under which the conversation has its address. */
  uuid: string;
  title?: string | null;
  lastMessage?: string | null;
  updatedAt?: string | null;
  users?: RareUser[];
}

export interface InternalRareMessage {
  id: number;
  senderId: number;
  sender?: Pick<User, "name"> | null;
  message: string;
  createdAt: string;
  /** Events say to which conversation the message belongs. */
  rare?: Partial<InternalRare>;
}

/** What the company hears of its internal conversations. Only participants may take notice. */
export type InternalRareEvent =
  | { action: "new-message"; rare: InternalRare; newMessage: InternalRareMessage }
  | { action: "update"; rare: InternalRare }
  | { action: "delete"; id: number | string };

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    rare: InternalRareEvent;
    /** One conversation. */
    [rare: `rare-${number}`]: InternalRareEvent;
    /** What one user is made to take part in. */
    [user: `rare-user-${number}`]: { action: "create"; record: InternalRare };
  }
}
