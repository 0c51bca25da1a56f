import { z } from "zod";

/** What the form of an announcement holds. */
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
