import { dateFormat } from "../../core/format/dates";
import { api, body } from "../../core/http/api";
import type { AuditEntry } from "../audit/auditLog";

/** One customer as the operator's overview shows it. */
export interface CompanyOverview {
  id: number;
  name: string;
  tradeName?: string | null;
  legalName?: string | null;
  document?: string | null;
  email?: string | null;
  phone?: string | null;
  createdAt?: string | null;
  /** False while the company is suspended. */
  status: boolean;
}

const address = (id: number, rest: string) => `/platform/companies/${id}/${rest}`;

export const readOverview = (id: number, signal: AbortSignal) =>
  api.get<CompanyOverview>(address(id, "overview"), { signal }).then(body);

/** Shuts the company's people out, or lets them in again; the reason stands in its history. */
export const changeSituation = (id: number, change: "suspend" | "reactivate", reason: string) =>
  api.post(address(id, change), { reason });

/** The platform's operators work by one clock, wherever their computers stand. */
const timeZone = "America/Bahia";
const day = { timeZone, day: "2-digit", month: "2-digit", year: "numeric" } as const;
export const formatBahiaDate = dateFormat(day);
export const formatBahiaDateTime = dateFormat({
  ...day,
  hour: "2-digit",
  minute: "2-digit",
  second: "2-digit",
});
export const formatBahiaMonth = dateFormat({ timeZone, month: "2-digit", year: "numeric" });

/** A CPF or CNPJ as people write it; anything else as it is stored. */
export function formatCpfCnpj(document: string | null | undefined): string {
  const digits = String(document ?? "").replace(/\D/g, "");
  if (digits.length === 14) return digits.replace(/^(\d{2})(\d{3})(\d{3})(\d{4})(\d{2})$/, "$1.$2.$3/$4-$5");
  if (digits.length === 11) return digits.replace(/^(\d{3})(\d{3})(\d{3})(\d{2})$/, "$1.$2.$3-$4");
  return document ?? "";
}

export const companySituation = ({ status }: Pick<CompanyOverview, "status">) =>
  status ? ({ label: "Ativa", tone: "success" } as const) : ({ label: "Suspensa", tone: "danger" } as const);

/** What is known of an entry beyond its title. */
export function auditDetailText({ metadata }: Pick<AuditEntry, "metadata">): string {
  const { reason, error, origin } = metadata ?? {};
  return [reason, error, origin === "automation" && "automático"].filter(Boolean).join(" · ") || "—";
}

/** The colour that an entry deserves. */
export function auditTone({ result, action }: AuditEntry): "danger" | "success" | "warning" | "primary" {
  if (result !== "success") return "danger";
  if (action.includes("reactivated")) return "success";
  return /suspended|cancel/.test(action) ? "warning" : "primary";
}
