import type { RecordEvent } from "../../core/realtime/realtimeEvents";
import type { ServiceHoursDay } from "../serviceHours/serviceHours";

/** A queue in which conversations wait for the agents of one sector. */
export interface Queue {
  id: number;
  name: string;
  color: string;
  greetingMessage?: string | null;
  outOfHoursMessage?: string | null;
  /** Its place in the menu that customers get; as text, since that is how it was typed. */
  orderQueue?: number | string | null;
  /** The chatbot that serves it; empty for none. */
  integrationId?: number | "" | null;
  promptId?: number | null;
  allowAutomationOutsideHours?: boolean;
  /** The notice comes only when a person is asked for, or when the automation fails. */
  showOutOfHoursOnlyOnHumanRequest?: boolean;
  linkToGroup?: boolean;
  schedules?: ServiceHoursDay[] | null;
  mediaPath?: string | null;
  mediaName?: string | null;
}

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    queue: RecordEvent<Queue, "queue", "queueId">;
  }
}
