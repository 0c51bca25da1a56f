import { identified } from "../../core/data/records";
import { api, body } from "../../core/http/api";

/** Something that somebody did to the platform, a company or a person. */
export interface AuditEntry {
  id: number;
  createdAt: string;
  /** From the general to the particular, such as "platform.company.suspended". */
  action: string;
  companyId?: number | null;
  companyName?: string | null;
  userName?: string | null;
  result: "success" | "failed" | "denied" | (string & {});
  metadata?: {
    reason?: string | null;
    /** "automation" when no person acted. */
    origin?: string | null;
    error?: string | null;
  } | null;
}

export interface AuditPage {
  rows: AuditEntry[];
  total: number;
}

export const auditPageSize = 50;

const auditActionLabels: Partial<Record<string, string>> = {
  "platform.company.suspended": "Empresa suspensa",
  "platform.company.reactivated": "Empresa reativada",
};
const auditResultSuffixes: Partial<Record<string, string>> = { failed: " (falhou)", denied: " (negado)" };

export const auditActionLabel = (action: string): string => auditActionLabels[action] ?? action;

/** An entry in one line of text. */
export const auditTitle = ({ action, result }: AuditEntry): string =>
  auditActionLabel(action) + (auditResultSuffixes[result] ?? "");

interface AuditQuery {
  page: number;
  /** The beginning of the actions that are wanted. */
  action?: string;
  companyId?: number;
}

export async function readAudit(params: AuditQuery, signal: AbortSignal): Promise<AuditPage> {
  const answer = await api.get<Partial<AuditPage>>("/platform/audit", { params, signal }).then(body);
  return {
    rows: identified(answer?.rows),
    total: Number(answer?.total) || 0,
  };
}
