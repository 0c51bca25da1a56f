import type { pt } from "./pt";

/** Texts that stay Portuguese in every language. */
type PortugueseOnly =
  | `attendanceInterface.${"transfer" | "finish" | "addTag" | "filters"}`
  | "contacts.confirmationModal.importTitlte"
  | `backendErrors.${
      | "ERR_EMAIL_ALREADY_EXISTS"
      | "ERR_INVALID_CONFIRMATION_TOKEN"
      | "ERR_EXPIRED_CONFIRMATION_TOKEN"
      | "ERR_CONFIRMATION_EMAIL_FAILED"
      | "SMTP_NOT_CONFIGURED"
      | "SMTP_PASS_B64_INVALID"}`;

type Translated<Group, Path extends string = ""> = {
  [Key in keyof Group & string as `${Path}${Key}` extends PortugueseOnly
    ? never
    : Key]: Group[Key] extends string ? string : Translated<Group[Key], `${Path}${Key}.`>;
};

/** What every other language holds: the keys of the Portuguese table, each with a text of its own. */
export type Translations = Translated<typeof pt>;
