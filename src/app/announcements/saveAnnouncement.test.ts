import { expect, test, vi } from "vitest";
import { api } from "../../core/http/api";
import type { Announcement } from "./announcement";
import { announcementDefaults } from "./announcementValues";
import { saveAnnouncement } from "./saveAnnouncement";

const values = { ...announcementDefaults, title: "Aviso", text: "Texto" };
const picture = new File(["x"], "aviso.png");

test.each([
  [{ id: 5 }, 1],
  [{ id: 5, companiesCount: 7 }, 7],
  [{ announcement: { id: 5, companiesCount: 3 } }, 3],
  [{ announcement: { id: 5 }, companiesCount: 2 }, 2],
])("of the answer %o the picture gets its id, and the user the number of companies", async (data, count) => {
  const post = vi.spyOn(api, "post").mockResolvedValue({ data });
  expect(await saveAnnouncement(values, undefined, picture)).toEqual({
    companies: count,
    pictureFailed: false,
  });
  expect(post.mock.calls.map(([path]) => path)).toEqual(["/announcements", "/announcements/5/media-upload"]);
});

test("a picture that is refused doesn't undo the save; a save that is refused sends no picture", async () => {
  const record = { ...values, id: 9, createdAt: "2026-05-07T10:00:00Z" } as Announcement;
  const put = vi.spyOn(api, "put").mockResolvedValueOnce({ data: {} });
  const post = vi.spyOn(api, "post").mockRejectedValue(new Error("too large"));
  expect(await saveAnnouncement({ ...values, title: "Novo" }, record, picture)).toMatchObject({
    pictureFailed: true,
  });
  expect(put).toHaveBeenCalledWith("/announcements/9", { ...record, title: "Novo" });

  post.mockClear();
  put.mockRejectedValueOnce(new Error("refused"));
  await expect(saveAnnouncement(values, record, picture)).rejects.toThrow("refused");
  expect(post).not.toHaveBeenCalled();
});
