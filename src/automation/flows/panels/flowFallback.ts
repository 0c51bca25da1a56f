/** What happens when a customer can't go on: for the company, for a flow, or for one block of it. */
export interface FlowFallback {
  [key: string]: unknown;
  enabled?: boolean;
  timeoutSeconds?: number;
  maxMenuAttempts?: number;
  calendarId?: number | string | null;
  timezone?: string;
  insideQueueId?: number | null;
  insideMessage?: string;
  outsideQueueId?: number | null;
  outsideMessage?: string;
  preserveSector?: boolean;
  version?: number;
}
