import type { FastifyRequest } from "fastify";
import { refuse } from "./refusal";
import { readBearer } from "./tokens";
import type { Company, Person } from "./world/company";
import { world } from "./world/world";

export interface Session {
  company: Company;
  user: Person;
}

declare module "fastify" {
  interface FastifyRequest {
    /** Who asks, when a good token came along. */
    session?: Session;
  }
}

export function readSession(request: FastifyRequest): Session | undefined {
  const claims = readBearer(request.headers.authorization?.replace(/^Bearer /, ""));
  const company = world.companies.find(({ id }) => id === claims?.companyId);
  const user = company?.users.find(({ id }) => id === claims?.userId);
  return company && user ? { company, user } : undefined;
}

/** Who asks. Without a good token the request ends here, as the back end ends it. */
export function signedIn(request: FastifyRequest): Session {
  return request.session ?? refuse(401, "ERR_SESSION_EXPIRED");
}

export const administrators = ["admin", "super_admin", "company_admin"];

export const isAdministrator = ({ user }: Session): boolean =>
  administrators.includes(user.profile) || !!user.super;

/** The platform's operators and the administrators of its own company look after its customers' records. */
export const looksAfterCustomers = (session: Session): boolean =>
  Boolean(session.user.platformOwner) ||
  (Boolean(session.company.isPlatformMaster) && isAdministrator(session));

/** The session in the company that it asks for, where it looks after customers; else in its own. */
export function within(session: Session, companyId: string | number | undefined): Session {
  if (!companyId || !looksAfterCustomers(session)) return session;
  const company = world.companies.find(({ id }) => id === Number(companyId));
  return company ? { ...session, company } : refuse(404, "ERR_NO_COMPANY_FOUND");
}

/** Who asks, when they hold one of these rights; `permissions.ts` lists them. Everybody else is refused. */
export function permitted(request: FastifyRequest, ...keys: string[]): Session {
  const session = signedIn(request);
  if (!session.user.permissions?.some((key) => keys.includes(key))) refuse(403, "ERR_NO_PERMISSION");
  return session;
}

export function administrator(request: FastifyRequest): Session {
  const session = signedIn(request);
  if (!isAdministrator(session)) refuse(403, "ERR_NO_PERMISSION");
  return session;
}
