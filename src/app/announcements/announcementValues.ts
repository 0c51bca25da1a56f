/*
 * Describes the announcement form: a zod schema with its rules, the type derived from that schema,
 * and the values a new announcement starts with. `announcementValues` turns a stored record into
 * form values.
 */
import { z } from "zod";
import type { FileValue } from "../../core/kit/form/FormFile";
import type { Announcement } from "./announcement";

/** What the form of an announcement holds. */
export const announcementSchema = z.object({
  title: z.string().trim().min(1, "Obrigatório"),
  text: z.string().trim().min(1, "Obrigatório"),
  priority: z.number(),
  status: z.boolean(),
  showForSuperAdmin: z.boolean(),
  sendToAllCompanies: z.boolean(),
  picture: z.custom<FileValue>(),
});

export type AnnouncementValues = z.infer<typeof announcementSchema>;

export const announcementDefaults: AnnouncementValues = {
  title: "",
  text: "",
  priority: 3,
  status: true,
  showForSuperAdmin: true,
  sendToAllCompanies: false,
  picture: null,
};

export function announcementValues(record: Announcement | undefined): AnnouncementValues {
  if (!record) return announcementDefaults;
  // A stored picture stands here as its name or, without one, its path. That is no `File`, so
  // `saveAnnouncement` leaves an untouched picture alone instead of uploading it.
  return {
    title: record.title ?? "",
    text: record.text ?? "",
    priority: record.priority,
    status: record.status,
    showForSuperAdmin: record.showForSuperAdmin ?? true,
    sendToAllCompanies: record.sendToAllCompanies ?? false,
    picture: record.mediaPath && (record.mediaName || record.mediaPath),
  };
}
