import { api, body, shownBody } from "../../core/http/api";

type Text = string | null;

export interface AutomationEvent {
  id: number | string;
  title?: Text;
  description?: Text;
  createdAt?: Text;
  status?: Text;
}

export interface AutomationMessage {
  id: number | string;
  /** "cliente" is the customer; anybody else speaks for the company. */
  from?: Text;
  channel?: Text;
  createdAt?: Text;
  status?: Text;
  /** Empty for files. */
  body?: Text;
}

/** What the automation knew when it handed the customer over. */
interface HandOver {
  phase?: Text;
  intent?: Text;
  context?: {
    verified?: boolean;
    customerName?: Text;
    provider?: Text;
    contractId?: string | number | null;
  } | null;
}

export interface AutomationMonitorState {
  automationStatus?: Text;
  intent?: Text;
  channel?: Text;
  lastAction?: Text;
  nextAction?: Text;
  transferReason?: Text;
  isPaused?: boolean;
  isHumanAssumed?: boolean;
  assumedByName?: Text;
  assumedAt?: Text;
  fallbackState?: HandOver | null;
}

/** What the automation did for a conversation and means to do. */
export interface TicketAutomationMonitor {
  state?: AutomationMonitorState | null;
  events?: AutomationEvent[];
  messages?: AutomationMessage[];
  technicalLogs?: unknown[];
  canViewTechnicalLogs?: boolean;
}

/** A conversation that the automation answers, as the list of them tells it. */
export interface AutomationMonitorRow {
  ticketId: number;
  ticketUuid?: Text;
  companyId?: number;
  companyName?: Text;
  contactName?: Text;
  whatsappName?: Text;
  automationStatus?: Text;
  isHumanAssumed?: boolean;
  transferReason?: Text;
  lastMessage?: Text;
  lastAction?: Text;
  updatedAt?: Text;
  eventsCount?: number;
}

interface AutomationMonitors {
  rows: AutomationMonitorRow[];
  counts: { automationStatus: string; total: number }[];
}

export type MonitorCommand = "assume" | "pause" | "resume" | "fail" | "close-monitor";

/** What a command has changed, until the new state is read. */
export const commandEffects: Partial<Record<MonitorCommand, Partial<AutomationMonitorState>>> = {
  assume: { isHumanAssumed: true },
  pause: { isPaused: true },
  resume: { isHumanAssumed: false, isPaused: false },
};

export const listMonitors = (params: { status: string; search: string }, signal: AbortSignal) =>
  api
    .get<Partial<AutomationMonitors>>("/isp-automation/monitors", { params, signal })
    .then(shownBody)
    .then(
      ({ rows = [], counts = [] }): AutomationMonitors => ({
        rows: rows.filter((row) => row.ticketId),
        counts,
      }),
    );

const address = (ticketId: number, rest: string) => `/isp-automation/tickets/${ticketId}/${rest}`;

export const readMonitor = (ticketId: number, signal?: AbortSignal) =>
  api.get<TicketAutomationMonitor>(address(ticketId, "monitor"), { signal }).then(body);

export const commandMonitor = (ticketId: number, command: MonitorCommand) =>
  api.post(
    address(ticketId, command),
    command === "fail" ? { reason: "Falha marcada pelo atendente no monitoramento" } : {},
  );

/** One customer's answer brings many events: the screens read again once there were none for so many ms. */
export const monitorCalm = 300;
