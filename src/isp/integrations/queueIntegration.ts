import type { RecordEvent } from "../../core/realtime/realtimeEvents";

export const integrationTypes = {
  dialogflow: "DialogFlow",
  n8n: "N8N",
  webhook: "WebHooks",
  typebot: "Typebot",
} as const;

export type QueueIntegrationType = keyof typeof integrationTypes;

/** A bot or workflow of somebody else's, to which a queue can hand its conversations. */
export interface QueueIntegration {
  id: number;
  type: QueueIntegrationType;
  name: string;
  /** The project of a DialogFlow agent; the others carry their name here. */
  projectName?: string | null;
  language?: string | null;
  /** The credentials of a DialogFlow project. Once stored they are never shown. */
  jsonContent?: string | null;
  /** The address of the workflow, the webhook or the bot's server. */
  urlN8N?: string | null;
  typebotSlug?: string | null;
  /** Minutes. */
  typebotExpires?: number | string | null;
  /** Milliseconds. */
  typebotDelayMessage?: number | string | null;
  typebotKeywordFinish?: string | null;
  typebotKeywordRestart?: string | null;
  typebotUnknownMessage?: string | null;
  typebotRestartMessage?: string | null;
}

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    queueIntegration: RecordEvent<QueueIntegration, "queueIntegration", "integrationId">;
  }
}

/** What a list keeps of a record: whatever the back end sends along, credentials stay out of the page. */
export const withoutCredentials = ({ jsonContent: _left, ...listed }: QueueIntegration): QueueIntegration =>
  listed;
