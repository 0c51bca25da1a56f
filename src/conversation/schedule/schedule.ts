import type { RecordEvent } from "../../core/realtime/realtimeEvents";

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    /** The back end writes this topic without a hyphen after "company". */
    [topic: `company${number}-schedule`]: RecordEvent<Schedule, "schedule", "scheduleId">;
  }
}

/** "9999999": every day. */
export type RepeatEvery = number | "9999999" | "";

/** A message that goes out by itself at its time, once or again and again. */
export interface Schedule {
  id: number;
  body: string;
  contactId: number;
  contact?: { id: number; name: string } | null;
  sendAt: string;
  /** Null or empty until it was sent. */
  sentAt?: string | null;
  /** "ERRO": it could not be sent. */
  status?: string | null;
  /** Whether a conversation opens with it. */
  geral?: boolean | "" | null;
  /** Whether that conversation is given to whoever planned the message. */
  atribuirUser?: boolean | null;
  userId?: number | null;
  queueId?: number | null;
  whatsappId?: number | null;
  /** Days from one sending to the next. */
  repeatEvery?: RepeatEvery | null;
  /** English names of weekdays, joined by a comma and a blank. */
  selectDaysRecorrenci?: string | null;
  mediaPath?: string | null;
  mediaName?: string | null;
}
