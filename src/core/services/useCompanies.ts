/*
 * Turns calls about companies into requests to the back end and hands on the bodies of the
 * answers. One shared object holds all the request functions; those that concern a single company
 * build their path with `address`. The hook keeps no state and hands out that same object each
 * time, only cast to the caller's company type, so nothing checks the shape of an answer at run
 * time.
 */
import { api, body } from "../http/api";

type Id = number | string;

export interface CompanyTelephony {
  companyId: number;
  enabled: boolean;
  configured: boolean;
  providerLabel?: string | null;
}

interface CompanyService<Company> {
  save: (company: Partial<Company>) => Promise<Company & { invitationEmailSent?: boolean }>;
  update: (company: Partial<Company> & { id?: Id }) => Promise<Company>;
  remove: (id: Id) => Promise<unknown>;
  list: () => Promise<Company[]>;
  find: (id: Id) => Promise<Company>;
  /** The same as `find`. */
  finding: (id: Id) => Promise<Company>;
  findAll: () => Promise<unknown>;
  updateSchedules: (change: { id: Id; schedules: unknown[] }) => Promise<unknown>;
  telephonyStatus: () => Promise<CompanyTelephony[]>;
  toggleTelephony: (id: Id, enabled: boolean) => Promise<CompanyTelephony>;
  resendAdminInvitation: (id: Id) => Promise<unknown>;
}

/**
 * The id is encoded so that it stays one segment of the path: "a/b" with "/schedules" gives
 * /companies/a%2Fb/schedules.
 */
const address = (id: Id | undefined, rest = "") => `/companies/${encodeURIComponent(String(id))}${rest}`;
const find = (id: Id) => api.get(address(id)).then(body);

const service: CompanyService<unknown> = {
  save: (company) => api.post("/companies", company).then(body),
  update: (company) => api.put(address(company.id), company).then(body),
  remove: (id) => api.delete(address(id)).then(body),
  list: () => api.get("/companies/list").then(body),
  find,
  finding: find,
  findAll: () => api.get("/companies").then(body),
  // The id goes out twice, in the path and within the body.
  updateSchedules: (change) => api.put(address(change.id, "/schedules"), change).then(body),
  telephonyStatus: () => api.get("/companies/telephony-status").then(body),
  toggleTelephony: (id, enabled) => api.patch(address(id, "/telephony"), { enabled }).then(body),
  resendAdminInvitation: (id) => api.post(address(id, "/admin-invitation")).then(body),
};

/** The companies that the platform serves. Failures are the caller's to report. */
export const useCompanies = <Company>() => service as CompanyService<Company>;
