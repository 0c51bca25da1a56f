import type { Announcement } from "./announcement";
import { createAnnouncement, updateAnnouncement, uploadPicture } from "./announcementService";
import type { AnnouncementValues } from "./announcementValues";

interface Saved {
  /** How many companies a new announcement reached. */
  companies?: number;
  /** The announcement is kept, but without the picture that was chosen for it. */
  pictureFailed: boolean;
}

/** Saves a new or an edited announcement, then sends its picture. Fails only when nothing was saved. */
export async function saveAnnouncement(
  values: AnnouncementValues,
  record: Announcement | undefined,
  picture: File | null,
): Promise<Saved> {
  const created = record ? undefined : await createAnnouncement(values);
  if (record) await updateAnnouncement({ ...record, ...values });
  const id = record?.id ?? created?.id;
  let pictureFailed = false;
  if (picture) {
    try {
      if (!id) throw new Error("no id to send the picture to");
      await uploadPicture(id, picture);
    } catch {
      pictureFailed = true;
    }
  }
  return { companies: created?.companies, pictureFailed };
}
