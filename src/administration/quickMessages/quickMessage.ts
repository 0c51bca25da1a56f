import type { RecordEvent } from "../../core/realtime/realtimeEvents";
import type { User } from "../../core/session/user";

/** A message that the company keeps ready. Agents find it by "/" and its shortcut. */
export interface QuickMessage {
  id: number;
  shortcode: string;
  /** With variables such as "{{firstName}}". */
  message?: string | null;
  category?: string | null;
  /** Everybody in the company may use it. */
  geral?: boolean;
  status?: boolean;
  /** The composer opens it for a last touch before it goes out. */
  editBeforeSend?: boolean;
  /** Where the back end keeps its file; saves send the file's bare name. */
  mediaPath?: string | null;
  mediaName?: string | null;
  usageCount?: number;
}

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    quickmessage: RecordEvent<QuickMessage>;
  }
}

export const quickMessageCategories = [
  "Geral",
  "Financeiro",
  "Suporte",
  "Comercial",
  "Cobrança",
  "Cancelamento",
  "Administrativo",
];

/** Agents change their own replies; those for everybody belong to administrators and supervisors. */
export const mayChangeReply = ({ profile }: Pick<User, "profile">, { geral }: QuickMessage): boolean =>
  profile === "admin" || profile === "supervisor" || (profile === "user" && !geral);

/** The name under which the back end keeps a file: the last piece of its path, without blanks. */
export const storedName = (path: string | null | undefined): string | null =>
  path?.split("/").at(-1)?.replaceAll(" ", "_") || null;
