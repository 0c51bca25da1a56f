/*
 * Gathers the HTTP calls on companies into one object, made once when the module loads. The hook
 * hands that object out without holding state or calling another hook, so a component gets the
 * same one on each render.
 */
import { api, body } from "../../core/http/api";
import type { Company, CompanyTelephony, CompanyValues } from "./company";

type Id = number | string;

interface Invitation {
  invitationEmailSent?: boolean;
}

/**
 * The id is encoded so that it stays one segment of the path: "a/b" gives /companies/a%2Fb. A
 * missing id would become the word "undefined", so update needs a company that carries its id.
 */
const address = (id: Id | undefined, rest = "") => `/companies/${encodeURIComponent(String(id))}${rest}`;
const find = (id: Id) => api.get<Company>(address(id)).then(body);

const service = {
  save: (company: Partial<CompanyValues>) => api.post<Company & Invitation>("/companies", company).then(body),
  update: (company: Partial<CompanyValues>) => api.put<Company>(address(company.id), company).then(body),
  remove: (id: Id) => api.delete(address(id)).then(body),
  list: () => api.get<Company[]>("/companies/list").then(body),
  find,
  /** The same as `find`. */
  finding: find,
  findAll: () => api.get<unknown>("/companies").then(body),
  updateSchedules: (change: Pick<Company, "id" | "schedules">) =>
    api.put(address(change.id, "/schedules"), change).then(body),
  telephonyStatus: () => api.get<CompanyTelephony[]>("/companies/telephony-status").then(body),
  toggleTelephony: (id: Id, enabled: boolean) =>
    api.patch<Partial<CompanyTelephony> | null>(address(id, "/telephony"), { enabled }).then(body),
  resendAdminInvitation: (id: Id) => api.post<Invitation | null>(address(id, "/admin-invitation")).then(body),
};

/** The companies that the platform serves. Failures are the caller's to report. */
export const useCompanies = () => service;
