/*
 * Turns stored extensions and user links into the values their edit forms hold, and supplies the
 * starting values for new ones. Missing ids and names become empty strings, and missing flags
 * become definite booleans. Most rights count as granted unless stored as false, while
 * transferring and `webrtc` have to be stored as true.
 */
import type { LinkPermissions, TelephonyExtension, UserExtensionLink } from "./telephonyExtension";

export interface ExtensionForm {
  extension: string;
  displayName: string;
  /** Empty asks for a strong one, or keeps the stored one. */
  sipSecret: string;
  linkedUserId: number | "";
  canDialExternal: boolean;
  canReceive: boolean;
  canTransfer: boolean;
  webrtc: boolean;
}

export interface LinkForm {
  userId: number | "";
  telephonyExtensionId: number | "";
  isPrimary: boolean;
  active?: boolean;
  permissions: LinkPermissions;
}

export const emptyExtensionForm: ExtensionForm = {
  extension: "",
  displayName: "",
  sipSecret: "",
  linkedUserId: "",
  canDialExternal: true,
  canReceive: true,
  canTransfer: false,
  webrtc: false,
};

/**
 * The nested `permissions` object is shared by every shallow copy of this constant, so replace it
 * when a right changes instead of writing into it.
 */
export const emptyLinkForm: LinkForm = {
  userId: "",
  telephonyExtensionId: "",
  isPrimary: true,
  permissions: { ligar: true, atender: true, transferir: false },
};

export const extensionFormOf = (extension: TelephonyExtension): ExtensionForm => ({
  extension: extension.extension,
  displayName: extension.displayName ?? "",
  sipSecret: "",
  linkedUserId: extension.linkedUser?.id ?? "",
  canDialExternal: extension.canDialExternal !== false,
  canReceive: extension.canReceive !== false,
  canTransfer: extension.canTransfer === true,
  webrtc: extension.webrtc === true,
});

/**
 * Permissions of `{ atender: false }` become `ligar: true, atender: false, transferir: false`;
 * null permissions give the same defaults as `emptyLinkForm`.
 */
export const linkFormOf = (link: UserExtensionLink): LinkForm => ({
  userId: link.userId ?? "",
  telephonyExtensionId: link.telephonyExtensionId ?? "",
  isPrimary: link.isPrimary !== false,
  active: link.active !== false,
  permissions: {
    ligar: link.permissions?.ligar !== false,
    atender: link.permissions?.atender !== false,
    transferir: link.permissions?.transferir === true,
  },
});
