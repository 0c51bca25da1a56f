/*
 * Tests `saveAnnouncement` with the methods of `api` replaced by spies. The cases look at the
 * paths that were called and their order, at what the success toast says, and at how a second save
 * goes on after the picture failed.
 */
import { expect, test, vi } from "vitest";
import { api } from "../../core/http/api";
import { toast } from "../../core/notify/toast";
import type { Announcement } from "./announcement";
import { announcementDefaults } from "./announcementValues";
import { saveAnnouncement } from "./saveAnnouncement";

const picture = new File(["x"], "aviso.png");
const values = { ...announcementDefaults, title: "Aviso", text: "Texto", sendToAllCompanies: true, picture };

test.each([
  [{ id: 5 }, "1 empresa!"],
  [{ id: 5, companiesCount: 7 }, "7 empresas!"],
  [{ announcement: { id: 5, companiesCount: 3 } }, "3 empresas!"],
  [{ announcement: { id: 5 }, companiesCount: 2 }, "2 empresas!"],
])(
  "of the answer %o the picture gets its id, and the writer the number of companies",
  async (data, reach) => {
    // Both posts get this same answer, but only the creation reads its data.
    const post = vi.spyOn(api, "post").mockResolvedValue({ data });
    const told = vi.spyOn(toast, "success").mockReset();
    await saveAnnouncement(values, undefined, () => {});
    expect(post.mock.calls.map(([path]) => path)).toEqual([
      "/announcements",
      "/announcements/5/media-upload",
    ]);
    expect(told).toHaveBeenCalledOnce();
    expect(told.mock.lastCall?.[0]).toContain(reach);
  },
);

test("a picture that is refused is told, and sent again to the same announcement", async () => {
  const post = vi.spyOn(api, "post").mockResolvedValueOnce({ data: { id: 9 } });
  // The creation uses up the `Once` answer above, so the upload that follows is the post that
  // fails.
  post.mockRejectedValue(new Error("too large"));
  let held: Announcement | undefined;
  const save = () =>
    saveAnnouncement(values, held, (record) => {
      // Keeps the record handed over by the first save, so that the second call of `save` passes
      // it in and updates.
      held = record;
    });
  await expect(save()).rejects.toThrow("a imagem não pôde ser enviada");

  const put = vi.spyOn(api, "put").mockResolvedValue({ data: {} });
  post.mockReset().mockResolvedValue({ data: {} });
  await save();
  expect(put.mock.lastCall?.[0]).toBe("/announcements/9");
  // Id 9 came from the first answer. A post to "/announcements" in this list would mean a second
  // announcement.
  expect(post.mock.calls.map(([path]) => path)).toEqual(["/announcements/9/media-upload"]);
});
