import type { Announcement } from "./announcement";

/** What "company-announcement" tells every signed-in browser. */
export type AnnouncementEvent =
  { action: "create" | "update"; record: Announcement } | { action: "delete"; id: number | string };
