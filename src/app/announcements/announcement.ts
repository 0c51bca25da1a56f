import { t } from "../../core/i18n/t";
import type { RecordEvent } from "../../core/realtime/realtimeEvents";

/** A notice that the platform writes for the staff of its customer companies. */
export interface Announcement {
  id: number;
  title: string;
  text: string;
  /** 1 is the highest. */
  priority: number;
  /** Only active ones pop up. */
  status: boolean;
  mediaPath: string | null;
  mediaName: string | null;
  /** False keeps it out of the app bar of super users. */
  showForSuperAdmin: boolean;
  sendToAllCompanies: boolean;
  createdAt: string;
}

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    /** Told to every signed-in browser, whatever the company. */
    "company-announcement": RecordEvent<Announcement>;
  }
}

const priorities: Record<number, { label: string; color: string } | undefined> = {
  1: { label: "Alta", color: "#b81111" },
  2: { label: "Média", color: "orange" },
  3: { label: "Baixa", color: "grey" },
};

export const priorityLabel = (priority: number): string => priorities[priority]?.label ?? "";
export const priorityColor = (priority: number): string | undefined => priorities[priority]?.color;
export const statusLabel = (status: boolean): string =>
  t(status ? "announcements.active" : "announcements.inactive");

/** Whether the app bar of this user shows it. */
export const isShownTo = (
  { showForSuperAdmin }: Pick<Announcement, "showForSuperAdmin">,
  user: { super?: boolean },
): boolean => !user.super || showForSuperAdmin !== false;

/** Whether it is new enough to pop up for somebody who has just opened the page. */
export function isFresh({ createdAt }: Pick<Announcement, "createdAt">, now = Date.now()): boolean {
  const age = now - new Date(createdAt).getTime();
  return age < 5 * 60_000;
}
