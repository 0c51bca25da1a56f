import type { ServiceHoursDay } from "../../administration/serviceHours/serviceHours";
import { sameId } from "../../core/data/records";
import { normalizeSearchText } from "../../core/format/searchText";
import { backendKey, backendMessage } from "../../core/http/failure";
import type { User } from "../../core/session/user";

/** One of the companies that the platform serves, as its operator sees it. */
export interface Company {
  id: number;
  /** The commercial name. */
  name: string;
  legalName?: string | null;
  tradeName?: string | null;
  /** CPF or CNPJ, as it was typed. */
  document?: string | null;
  email?: string | null;
  phone?: string | null;
  /** The company's own address of the panel. */
  dominio?: string | null;
  stateRegistration?: string | null;
  municipalRegistration?: string | null;
  /** False keeps its people out. */
  status?: boolean;
  companyType?: "customer" | "master" | (string & {}) | null;
  /** How older records say it. */
  type?: string | null;
  isPlatformMaster?: boolean;
  iaLiberada?: boolean;
  createdAt?: string | null;
  /** When it serves, day by day. */
  schedules?: ServiceHoursDay[] | null;
}

export interface CompanyTelephony {
  companyId: number;
  enabled: boolean;
  configured: boolean;
  providerLabel?: string | null;
}

/** What the form of a company holds; a new one has no id, and an administrator to be invited. */
export interface CompanyValues {
  id: number | "";
  name: string;
  legalName: string;
  tradeName: string;
  email: string;
  adminName: string;
  adminEmail: string;
  phone: string;
  document: string;
  dominio: string;
  stateRegistration: string;
  municipalRegistration: string;
  status: boolean;
  companyType: string;
  iaLiberada: boolean;
}

export const companyFormDefaults: CompanyValues = {
  id: "",
  name: "",
  legalName: "",
  tradeName: "",
  email: "",
  adminName: "",
  adminEmail: "",
  phone: "",
  document: "",
  dominio: "",
  stateRegistration: "",
  municipalRegistration: "",
  status: true,
  companyType: "customer",
  iaLiberada: false,
};

const typeOf = ({ companyType, type }: Company) => companyType || type || "";

/** The platform's own companies are nobody's customers. */
export const isCustomer = (company: Company): boolean =>
  !sameId(company.id, 1) &&
  !company.isPlatformMaster &&
  !["master", "platform"].includes(typeOf(company).toLowerCase());

const texts = [
  "name",
  "legalName",
  "tradeName",
  "phone",
  "email",
  "document",
  "dominio",
  "stateRegistration",
  "municipalRegistration",
] as const;

/** A stored company as its form begins with it. */
export const companyValues = (company: Company): CompanyValues => ({
  ...companyFormDefaults,
  ...Object.fromEntries(texts.map((field) => [field, company[field] ?? ""])),
  id: company.id,
  status: company.status !== false,
  companyType: typeOf(company) || "customer",
  iaLiberada: company.iaLiberada === true,
});

export const customerSearchText = (company: Company): string =>
  normalizeSearchText(
    [
      company.name,
      company.legalName,
      company.tradeName,
      company.email,
      company.phone,
      company.document,
      company.dominio,
    ]
      .filter(Boolean)
      .join(" "),
  );

const emailAddress = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

/**
 * What is sent of the form, or the text that says what is wrong with it. A new company's administrator chooses a
 * password by the invitation; none is ever sent.
 */
export function prepareCompanySubmit(values: CompanyValues): Partial<CompanyValues> | string {
  const { id, adminName, adminEmail, ...company } = values;
  // The browser lets blanks pass in a required field.
  if (!company.name.trim()) return "Informe um nome comercial valido para o cliente.";
  if (!company.email.trim()) return "Informe o e-mail principal do cliente.";
  if (id) return { id, ...company };
  const name = (adminName || company.name).trim();
  const email = adminEmail.trim().toLowerCase();
  if (name.length < 2) return "Informe o nome do administrador do cliente.";
  if (!emailAddress.test(email)) return "Informe um e-mail valido para o login do administrador.";
  return { ...company, adminName: name, adminEmail: email };
}

const companyErrorTexts: Partial<Record<string, string>> = {
  ERR_COMPANY_ADMIN_NAME_REQUIRED: "Informe o nome do administrador do cliente.",
  ERR_COMPANY_ADMIN_EMAIL_REQUIRED: "Informe o e-mail de login do administrador.",
  ERR_COMPANY_ADMIN_EMAIL_INVALID: "Informe um e-mail valido para o administrador.",
  ERR_COMPANY_ADMIN_EMAIL_ALREADY_EXISTS: "Esse e-mail de administrador ja esta cadastrado em outro usuario.",
  ERR_COMPANY_ADMIN_PASSWORD_REQUIRED: "Informe uma senha inicial com pelo menos 6 caracteres.",
  ERR_COMPANY_ADMIN_PASSWORD_CONFIRMATION: "A confirmacao da senha do administrador nao confere.",
  ERR_COMPANY_NAME_ALREADY_EXISTS: "Ja existe uma empresa com esse nome.",
  ERR_COMPANY_INVALID_NAME: "Informe um nome comercial valido para o cliente.",
};

/** Why a company could not be created, in words. */
export const companyErrorText = (key: string | undefined): string =>
  companyErrorTexts[key ?? ""] ??
  "Nao foi possivel cadastrar o cliente. Revise os campos obrigatorios e tente novamente.";

/** The back end's word for a failure, or else ours. */
export const failureTextOr = (instead: string) => (failure: unknown) =>
  backendKey(failure) ?? backendMessage(failure) ?? instead;

/** A person of a customer company, as its lists name them. */
export type CompanyPerson = Pick<User, "id" | "name"> & Partial<Pick<User, "email">>;
