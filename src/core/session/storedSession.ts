import type { User } from "./user";

const sessionKeys = ["token", "companyId", "userId", "companyName", "companyType", "isPlatformMaster"];

interface SessionParts {
  token?: string;
  user?: Partial<User> | null;
  companyId?: number | string | null;
  userId?: number | string | null;
}

/** Keeps what every screen and the next page load need of the session. It never removes a key. */
export function storeSession({ token, user, companyId, userId }: SessionParts): void {
  if (token) localStorage.setItem("token", JSON.stringify(token));
  localStorage.setItem("companyId", String(companyId ?? user?.companyId ?? 1));
  localStorage.setItem("userId", String(userId ?? user?.id));
  const company = user?.company;
  if (company?.name) localStorage.setItem("companyName", company.name);
  const type = company?.companyType ?? company?.type;
  if (type) localStorage.setItem("companyType", type);
  if (company && "isPlatformMaster" in company) {
    localStorage.setItem("isPlatformMaster", String(Boolean(company.isPlatformMaster)));
  }
}

export function clearSession(): void {
  for (const key of sessionKeys) localStorage.removeItem(key);
}

/** The company whose events and records this browser follows; none while signed out. */
export function storedCompanyId(): string | null {
  return localStorage.getItem("companyId");
}
