import { z } from "zod";
import { t } from "../../core/i18n/t";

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

export const announcementSchema = z.object({
  title: z.string().trim().min(1, "Obrigatório"),
  text: z.string().trim().min(1, "Obrigatório"),
  priority: z.number(),
  status: z.boolean(),
  showForSuperAdmin: z.boolean(),
  sendToAllCompanies: z.boolean(),
});

export type AnnouncementValues = z.infer<typeof announcementSchema>;

export const announcementDefaults: AnnouncementValues = {
  title: "",
  text: "",
  priority: 3,
  status: true,
  showForSuperAdmin: true,
  sendToAllCompanies: false,
};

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
