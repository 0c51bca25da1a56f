/*
 * Holds what the platform's operator sees of the customers: a guard on the session, a lookup by
 * id, and register and telephony data made up from a company's id. customerRecord joins that
 * register with the company's live fields into one record. Actions are noted through writeAudit,
 * which changes the shared auditLog array in place.
 */
import type { FastifyRequest } from "fastify";
import type { AuditEntry } from "../../src/platform/audit/auditLog";
import type { CompanyTelephony, Company as Customer } from "../../src/platform/customers/company";
import { findById, refuse } from "../refusal";
import { type Session, signedIn } from "../session";
import { type Company, companyState } from "./company";
import { nextId } from "./ids";
import { world } from "./world";

/** Who looks after the platform. Everybody else is refused. */
export function operator(request: FastifyRequest): Session {
  const session = signedIn(request);
  const { user, company } = session;
  // One of three marks is enough: the user owns the platform, is super, or belongs to the master
  // company.
  if (!user.platformOwner && !user.super && !company.isPlatformMaster) refuse(403, "ERR_NO_PERMISSION");
  return session;
}

export const customerOf = (id: string | number): Company =>
  findById(world.companies, id, "ERR_NO_COMPANY_FOUND");

/** What the platform keeps of a customer beside the company's own records. */
export const registerOf = companyState<Partial<Customer>>(({ id, name }) => ({
  legalName: `${name} Telecomunicações Ltda`,
  document: `12.345.678/0001-${String(id % 100).padStart(2, "0")}`,
  email: `contato@empresa${id}.example`,
  phone: "(71) 95555-0100",
  iaLiberada: id % 2 === 0,
  createdAt: new Date(Date.now() - 400 * 86_400_000).toISOString(),
}));

/**
 * Every third id starts without telephony configured: company 3 does, company 4 does not.
 */
export const telephonyOf = companyState<CompanyTelephony>(({ id }) => ({
  companyId: id,
  enabled: false,
  configured: id % 3 !== 0,
  providerLabel: "PABX",
}));

/** The customer as the operator's lists have it. */
export function customerRecord(company: Company): Customer {
  const { id, name, companyType, isPlatformMaster = false, blocked } = company;
  const type = companyType === "master" ? "master" : "customer";
  // The register is spread first, so the company's own fields win where both have one. A company
  // with no blocked flag counts as active.
  return { ...registerOf(company), id, name, companyType: type, isPlatformMaster, status: !blocked };
}

/** The latest first. */
export const auditLog: AuditEntry[] = [];

export function writeAudit(
  { user }: Pick<Session, "user">,
  action: string,
  company: Company | null,
  metadata: AuditEntry["metadata"] = {},
): void {
  // Goes in at the front, which keeps the log newest first without sorting.
  auditLog.unshift({
    id: nextId("audit"),
    createdAt: new Date().toISOString(),
    action,
    companyId: company?.id ?? null,
    companyName: company?.name ?? null,
    userName: user.name,
    result: "success",
    metadata,
  });
}
