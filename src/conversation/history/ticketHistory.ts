/** A file of a past conversation; its bytes are asked for by `key`. */
export interface HistoryMedia {
  /** "image", "sticker", "audio" and "video" can be shown; every other kind is saved. */
  kind: string;
  key: string;
  name?: string | null;
}

export type HistoryMessageKind = "customer" | "agent" | "automation" | "ai" | "note";

/** One thing that happened in an attendance. */
export interface TicketHistoryItem {
  /** With a "-" it begins with the id of the ticket that it belongs to. */
  id: number | string;
  kind: HistoryMessageKind | "event" | "call" | "closed";
  at: string;
  text?: string | null;
  author?: string | null;
  flowName?: string | null;
  media?: HistoryMedia | null;
  /** The options that were offered with the message. */
  buttons?: string[] | null;
  event?: { title?: string | null } | null;
  call?: (Omit<HistoryCall, "id" | "at"> & { digits?: string[] | null; result?: string | null }) | null;
  closure?: { by?: string | null; reason?: string | null; score?: number | null } | null;
}

export interface HistoryCall {
  id: number | string;
  direction?: string | null;
  at?: string | null;
  durationSec?: number | null;
  status?: string | null;
  recordingId?: number | string | null;
}

export interface TicketHistorySummary {
  id: number;
  protocol?: string | null;
  status: string;
  contactName?: string | null;
  contactNumber?: string | null;
  channel?: string | null;
  queueName?: string | null;
  userName?: string | null;
  startedAt?: string | null;
  closedAt?: string | null;
  durationMin?: number | null;
  reason?: string | null;
  /** Out of 5; absent when the customer has not rated. */
  score?: number | null;
}

export interface HistoryFile extends HistoryMedia {
  id: number | string;
  at?: string | null;
  /** "customer" for what the client sent. */
  from?: string | null;
}

/** What one load of the history answers. It always holds everything up to the page that was asked for. */
export interface TicketHistory {
  ticket: TicketHistorySummary;
  /** "client" when it covers all of the client's attendances. */
  scope?: string | null;
  tickets?: {
    id: number;
    protocol?: string | null;
    status: string;
    createdAt: string;
    queueName?: string | null;
  }[];
  days?: { date: string; count: number }[];
  items?: TicketHistoryItem[];
  /** The items that match the search, in order. Some may stand on pages that are not loaded yet. */
  matches?: (number | string)[];
  links?: {
    previous?: { id: number; createdAt: string } | null;
    next?: { id: number; createdAt: string; status: string; uuid?: string | null }[];
  };
  calls?: HistoryCall[];
  files?: HistoryFile[];
  audit?: { userName?: string | null; action: string; createdAt: string }[];
  shown: number;
  total: number;
  hasMore: boolean;
}
