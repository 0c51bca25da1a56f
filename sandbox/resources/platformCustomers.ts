/*
 * Registers the routes by which a platform operator lists, creates, edits, suspends and deletes
 * the companies held in `world`, and reads the audit log. Each handler calls `operator` before
 * anything else; those that name a company in the path then find it through `customerOf`. Creating
 * and editing share `fill`, which puts the form's fields where they belong. Changes to a company
 * are followed by an audit entry, while sending an invitation again leaves none.
 */
import type { CompanyValues, Company as Customer } from "../../src/platform/customers/company";
import { sendMail } from "../outbox";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import type { Company } from "../world/company";
import { addCompany } from "../world/createCompany";
import {
  auditLog,
  customerOf,
  customerRecord,
  operator,
  registerOf,
  telephonyOf,
  writeAudit,
} from "../world/customers";
import { addPerson } from "../world/people";
import { findPerson, world } from "../world/world";

const pageLength = 50;

/** Takes what a form says of a company. */
function fill(company: Company, { name, status, companyType, id: _id, ...fields }: Partial<Customer>): void {
  if (name) company.name = name;
  // The form says whether a company is active, the world whether it is blocked, so `status: false`
  // becomes `blocked: true`. The test is against undefined because false is an answer too.
  if (status !== undefined) company.blocked = !status;
  if (companyType) company.companyType = companyType === "master" ? "master" : "client";
  Object.assign(registerOf(company), fields);
}

/**
 * Sends the mail in either case and answers whether it counts as accepted. A refusal is a plain
 * false, not an error, so the request that called for the mail still succeeds.
 */
function invite(company: Company, name: string, email: string): boolean {
  sendMail({ to: email, subject: `Convite para administrar ${company.name}, ${name}`, path: "/login" });
  // This one's server takes nothing.
  return !email.endsWith("@recusado.example");
}

type ById = { Params: { id: string } };

/** The platform's customers, as its operators look after them. */
const platformCustomers: Resource = (app) => {
  app.get("/companies/list", async (request) => {
    operator(request);
    return world.companies.map(customerRecord);
  });

  app.get("/companies/telephony-status", async (request) => {
    operator(request);
    return world.companies.map(telephonyOf);
  });

  app.patch<ById & { Body: { enabled: boolean } }>("/companies/:id/telephony", async (request) => {
    const session = operator(request);
    const company = customerOf(request.params.id);
    const status = telephonyOf(company);
    // Only switching on needs a configured exchange; switching off passes in any state.
    if (request.body.enabled && !status.configured) refuse(400, "O PABX desta empresa não está configurado.");
    status.enabled = request.body.enabled;
    writeAudit(session, `platform.telephony.${status.enabled ? "enabled" : "disabled"}`, company);
    return status;
  });

  app.post<{ Body: Partial<CompanyValues> }>("/companies", async (request) => {
    const session = operator(request);
    // The administrator's name and address are taken out here, so that `fill` does not store them
    // in the company's register.
    const { adminName = "", adminEmail = "", ...fields } = request.body;
    if (!adminName) refuse(400, "ERR_COMPANY_ADMIN_NAME_REQUIRED");
    if (!adminEmail) refuse(400, "ERR_COMPANY_ADMIN_EMAIL_REQUIRED");
    // The checks all stand before `addCompany`, so a refused request leaves no half-made company
    // behind.
    if (findPerson(({ email }) => email === adminEmail))
      refuse(400, "ERR_COMPANY_ADMIN_EMAIL_ALREADY_EXISTS");
    if (world.companies.some(({ name }) => name === fields.name))
      refuse(400, "ERR_COMPANY_NAME_ALREADY_EXISTS");
    const company = addCompany(world);
    // `createdAt` follows the form's fields and so wins over one sent with them.
    fill(company, { ...(fields as Partial<Customer>), createdAt: new Date().toISOString() });
    addPerson(company, { name: adminName, email: adminEmail, profile: "admin" });
    writeAudit(session, "platform.company.created", company);
    // A refused invitation undoes nothing: company and administrator stay, and
    // `invitationEmailSent: false` tells the operator of it.
    return { ...customerRecord(company), invitationEmailSent: invite(company, adminName, adminEmail) };
  });

  app.put<ById & { Body: Partial<Customer> }>("/companies/:id", async (request) => {
    const session = operator(request);
    const company = customerOf(request.params.id);
    fill(company, request.body);
    writeAudit(session, "platform.company.updated", company);
    return customerRecord(company);
  });

  app.delete<ById>("/companies/:id", async (request) => {
    const session = operator(request);
    const company = customerOf(request.params.id);
    if (company.isPlatformMaster) refuse(400, "A empresa da plataforma não pode ser excluída.");
    // The company leaves the list, but the object is still in hand for the audit entry written
    // next.
    world.companies.splice(world.companies.indexOf(company), 1);
    writeAudit(session, "platform.company.deleted", company);
    return {};
  });

  app.post<ById>("/companies/:id/admin-invitation", async (request) => {
    operator(request);
    const company = customerOf(request.params.id);
    const admin =
      company.users.find(({ profile }) => profile === "admin") ?? refuse(404, "ERR_NO_USER_FOUND");
    return { invitationEmailSent: invite(company, admin.name, admin.email ?? "") };
  });

  app.get<ById>("/platform/companies/:id/overview", async (request) => {
    operator(request);
    return customerRecord(customerOf(request.params.id));
  });

  // Pairs the word in the route with the word in the audit action: `/suspend` is logged as
  // `platform.company.suspended`. The loop makes one route of each pair, and `blocked` follows
  // from the route's name.
  const situations = { suspend: "suspended", reactivate: "reactivated" } as const;
  for (const [name, done] of Object.entries(situations)) {
    app.post<ById & { Body: { reason?: string } }>(`/platform/companies/:id/${name}`, async (request) => {
      const session = operator(request);
      const company = customerOf(request.params.id);
      const { reason = "" } = request.body;
      // Spaces at the ends do not count towards the five characters, though the reason is logged
      // as it was sent.
      if (reason.trim().length < 5) refuse(400, "Informe o motivo.");
      company.blocked = name === "suspend";
      writeAudit(session, `platform.company.${done}`, company, { reason });
      return customerRecord(company);
    });
  }

  app.get<{ Querystring: { page?: string; action?: string; companyId?: string } }>(
    "/platform/audit",
    async (request) => {
      operator(request);
      const { page = "1", action = "", companyId } = request.query;
      // The action is matched by its beginning, so `platform.telephony` finds both the enabled and
      // the disabled entries. Without a `companyId` the entries of every company pass.
      const found = auditLog.filter(
        (entry) => entry.action.startsWith(action) && (!companyId || entry.companyId === Number(companyId)),
      );
      // Pages count from 1: page 3 starts at (3 - 1) * 50 = 100 and ends before 150. `total`
      // counts all matches, not just the rows of the page.
      const start = (Number(page) - 1) * pageLength;
      return { rows: found.slice(start, start + pageLength), total: found.length };
    },
  );
};

export default platformCustomers;
