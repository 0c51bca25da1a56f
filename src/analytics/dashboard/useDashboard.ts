import { api, body, untimed } from "../../core/http/api";
import type { DashboardAnswer } from "./dashboardData";

export interface DashboardQuery {
  date_from: string;
  date_to: string;
  companyId?: number;
}

/** A conversation as the detailed report lists it; its texts come ready to be read. */
export interface ReportTicket {
  id: number;
  uuid: string;
  whatsappName: string | null;
  contactName: string | null;
  userName: string | null;
  queueName: string | null;
  queueColor: string | null;
  status: "ABERTO" | "FECHADO" | "PENDENTE" | (string & {});
  lastMessage: string | null;
  createdAt: string | null;
  closedAt: string | null;
}

interface TicketReport {
  tickets: ReportTicket[];
  totalTickets: { total: number };
}

const read =
  <Query extends object, Answer>(path: string, config = {}) =>
  (params: Query, signal?: AbortSignal) =>
    api.get<Answer>(path, { ...config, params, signal }).then(body);

const service = {
  find: read<DashboardQuery, DashboardAnswer>("/dashboard"),
  /** Over all companies, for the platform's operators. */
  findSaas: read<DashboardQuery, DashboardAnswer>("/dashboard/saas"),
  getReport: read<Record<string, string | number>, TicketReport>("/ticket/reports"),
  /** The same for all rows at once, which may take as long as it needs. */
  exportReport: read<Record<string, string | number>, TicketReport>("/ticket/reports", untimed),
};

/** The figures of the service. Failures are the caller's to report. */
export const useDashboard = () => service;
