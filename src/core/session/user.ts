/** What a member of staff may do in general; finer rights are the keys in `permissions`. */
export type Profile =
  | "user"
  | "admin"
  | "super_admin"
  | "platform_owner"
  | "platform_super_admin"
  | "company_admin"
  | "company_manager"
  | "company_operator"
  | "supervisor";

export interface UserCompany {
  id?: number;
  name?: string;
  companyType?: string;
  type?: string;
  isPlatformMaster?: boolean;
  /** False until the company's account e-mail is confirmed. */
  isVerified?: boolean;
  /** The platform's operator has released AI for this company. */
  iaLiberada?: boolean;
}

export interface UserQueue {
  id: number;
  name: string;
  color?: string;
}

/** A member of staff, as the back end answers it for the session, the lists and the dialogs. */
export interface User {
  id: number;
  name: string;
  publicName?: string | null;
  email: string;
  companyId: number;
  company?: UserCompany;
  profile: Profile | (string & {});
  role?: string | null;
  /** The role in the company's own rights; it counts beside `profile` and `role`. */
  rbacRole?: string | null;
  super?: boolean;
  superAdmin?: boolean;
  platformOwner?: boolean;
  permissions?: string[];
  /** "enable" lets an agent see every ticket of the company. */
  allTicket?: string | boolean | null;
  whatsappId?: number | null;
  queues?: UserQueue[];
  online?: boolean;
  language?: string | null;
  mustChangePassword?: boolean;
  mustSetupTwoFactor?: boolean;
}
