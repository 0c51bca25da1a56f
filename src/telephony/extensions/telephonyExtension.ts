/** A telephone number inside the company: a desk phone, or the browser of whoever is linked to it. */
export interface TelephonyExtension {
  id: number;
  extension: string;
  displayName?: string | null;
  /** Whether a password is stored; the password itself never comes this far. */
  sipSecret: boolean;
  canDialExternal?: boolean;
  canReceive?: boolean;
  canTransfer?: boolean;
  /** It answers in the browser. */
  webrtc?: boolean;
  active?: boolean;
  technology?: string | null;
  status?: string | null;
  settings?: { lastStatusReason?: string | null } | null;
  linkedUser?: { id: number; name: string } | null;
}

/** Gives a person an extension, with which their browser then signs on as a telephone. */
export interface UserExtensionLink {
  id: number;
  userId: number;
  telephonyExtensionId: number;
  isPrimary?: boolean;
  active?: boolean;
  permissions?: Partial<LinkPermissions> | null;
  user?: { name?: string } | null;
  extension?: Pick<TelephonyExtension, "extension" | "status" | "settings"> | null;
}

export interface LinkPermissions {
  ligar: boolean;
  atender: boolean;
  transferir: boolean;
}
