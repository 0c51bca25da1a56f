/*
 * Sends the requests about announcements through the shared `api` client. Listing, reading and
 * creating pass the answer through `body` and give the caller the payload, while the calls that
 * update, delete or handle the picture hand back what `api` answers. The two reads take an
 * `AbortSignal`, so a caller can drop a request it no longer needs.
 */
import { api, body, formOf, repeatable } from "../../core/http/api";
import type { Announcement } from "./announcement";
import type { AnnouncementValues } from "./announcementValues";

interface Query {
  searchParam: string;
  pageNumber: number;
  /** Also those that super users don't see in their app bar. */
  includeHidden?: boolean;
}

type Created = {
  id?: number;
  companiesCount?: number;
  announcement?: { id: number; companiesCount?: number };
};

const address = (id: number, rest = "") => `/announcements/${id}${rest}`;

export const listAnnouncements = (params: Query, signal: AbortSignal) =>
  api.get<{ records: Announcement[]; hasMore: boolean }>("/announcements/", { params, signal }).then(body);

export const readAnnouncement = (id: number, signal: AbortSignal) =>
  api.get<Announcement>(address(id), { signal }).then(body);

/** Answers the new id and how many companies the announcement reached. */
export async function createAnnouncement(
  values: Omit<AnnouncementValues, "picture">,
): Promise<{ id?: number; companies: number }> {
  const answer = await api.post<Created>("/announcements", values).then(body);
  // Id and count may each stand at the top or inside `announcement`. The inner id goes first, but
  // the outer count does: `{ announcement: { id: 5 }, companiesCount: 2 }` gives id 5 and 2
  // companies, and `{ id: 5 }` alone gives 1 company.
  return {
    id: answer.announcement?.id ?? answer.id,
    companies: answer.companiesCount ?? answer.announcement?.companiesCount ?? 1,
  };
}

export const updateAnnouncement = (record: Announcement) => api.put(address(record.id), record);

export const removeAnnouncement = (id: number) => api.delete(address(id));

export const uploadPicture = (id: number, file: File) =>
  api.post(address(id, "/media-upload"), formOf({ typeArch: "announcements", file }), repeatable);

export const removePicture = (id: number) => api.delete(address(id, "/media-upload"));
