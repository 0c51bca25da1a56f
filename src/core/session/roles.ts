import type { Profile, User } from "./user";

export type RoleAction =
  | "dashboard:view"
  | "drawer-admin-items:view"
  | "tickets-manager:showall"
  | "user-modal:editProfile"
  | "user-modal:editQueues"
  | "ticket-options:deleteTicket"
  | "contacts-page:deleteContact"
  | "connections-page:actionButtons"
  | "connections-page:addConnection"
  | "connections-page:editOrDeleteConnection";

const everything: RoleAction[] = [
  "dashboard:view",
  "drawer-admin-items:view",
  "tickets-manager:showall",
  "user-modal:editProfile",
  "user-modal:editQueues",
  "ticket-options:deleteTicket",
  "contacts-page:deleteContact",
  "connections-page:actionButtons",
  "connections-page:addConnection",
  "connections-page:editOrDeleteConnection",
];
const overview: RoleAction[] = ["dashboard:view", "tickets-manager:showall"];

/** What each profile may do beyond everybody's work. */
export const rbacRules: Record<Profile, RoleAction[]> = {
  admin: everything,
  super_admin: everything,
  company_admin: everything,
  company_manager: overview,
  supervisor: overview,
  user: [],
  platform_owner: [],
  platform_super_admin: [],
  company_operator: [],
};

export function can(profile: string | undefined, action: RoleAction, _data?: unknown): boolean {
  return Object.hasOwn(rbacRules, profile ?? "") && rbacRules[profile as Profile].includes(action);
}

export function isPlatformOwner(user: Partial<User> | undefined): boolean {
  return (
    Boolean(user?.platformOwner) || user?.role === "PLATFORM_OWNER" || user?.profile === "platform_owner"
  );
}

/** The stored copies answer before the user's record has arrived. */
export function isPlatformMasterCompany(user: Partial<User> | undefined): boolean {
  const company = user?.company;
  if (company?.isPlatformMaster || localStorage.getItem("isPlatformMaster") === "true") return true;
  if (company?.companyType === "master" || company?.type === "platform") return true;
  const type = company?.companyType ?? company?.type ?? localStorage.getItem("companyType") ?? "";
  if (["master", "platform"].includes(type.toLowerCase())) return true;
  const name = company?.name ?? localStorage.getItem("companyName") ?? "";
  return name.toLowerCase().includes("calverin");
}

/** An operator signed in to a customer's company sees only the platform's own screens. */
export function isOperatorAway(user: Partial<User> | undefined): boolean {
  return isPlatformOwner(user) && !isPlatformMasterCompany(user);
}

const everyQueueValues = ["enabled", "enable", "true", "1", "yes", "sim"];

/** Whether the agent sees the waiting conversations of every queue. */
export function allowsAllTickets(user: Partial<User> | null | undefined): boolean {
  return everyQueueValues.includes(String(user?.allTicket ?? "").toLowerCase());
}

/** Whether the user has been given one of these rights; the keys are those of the back end's catalogue. */
export function hasPermission(user: Partial<User> | null | undefined, ...keys: string[]): boolean {
  return keys.some((key) => user?.permissions?.includes(key));
}

/**
 * Whether the user has every right of the company without being given it. Further profiles administer some
 * things: `can` knows which.
 */
export function isAdmin(user: Partial<User> | null | undefined): boolean {
  return user?.profile === "admin" || Boolean(user?.super);
}

/** Changes with whatever may decide what somebody sees, and not because they have just come online. */
export const rightsOf = (user: Partial<User>): string => JSON.stringify({ ...user, online: undefined });
