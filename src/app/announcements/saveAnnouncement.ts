/*
 * Creates an announcement, or updates it when a record is given, and afterwards uploads the
 * picture if it is a new `File`. The upload path needs the id, so these are two requests, and the
 * first can succeed while the second fails.
 */
import { t } from "../../core/i18n/t";
import { toast } from "../../core/notify/toast";
import type { Announcement } from "./announcement";
import { createAnnouncement, updateAnnouncement, uploadPicture } from "./announcementService";
import type { AnnouncementValues } from "./announcementValues";

function tellReach(companies: number) {
  toast.success(
    `Anúncio enviado com sucesso para ${companies} ${companies === 1 ? "empresa" : "empresas"}!`,
    {
      position: "top-center",
      autoClose: 6000,
      theme: "colored",
    },
  );
}

/** Saves a new or an edited announcement and tells so, then sends its picture. */
export async function saveAnnouncement(
  { picture, ...values }: AnnouncementValues,
  record: Announcement | undefined,
  keep: (record: Announcement) => void,
): Promise<void> {
  let id = record?.id;
  if (record) await updateAnnouncement({ ...record, ...values });
  else {
    const created = await createAnnouncement(values);
    id = created.id;
    // Handed over before the upload, so that after a failed picture the caller can pass the record
    // back and update it rather than create another.
    if (id) keep({ ...values, id, mediaPath: null, mediaName: null, createdAt: new Date().toISOString() });
    if (values.sendToAllCompanies) tellReach(created.companies);
  }
  if (picture instanceof File) {
    // Without an id there is no path to upload to; the rejection ends in the same message as a
    // failed upload.
    const sent = id ? uploadPicture(id, picture) : Promise.reject();
    await sent.catch(() => {
      throw new Error("O informativo foi salvo, mas a imagem não pôde ser enviada.");
    });
  }
  // `tellReach` has already told of a new announcement to all companies.
  if (record || !values.sendToAllCompanies) toast.success(t("announcements.toasts.success"));
}
