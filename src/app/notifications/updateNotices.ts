import dayjs from "dayjs";
import { asList, identified } from "../../core/data/records";
import { cutText } from "../../core/format/cutText";
import { api, body } from "../../core/http/api";

/** News of the platform for everybody who works with it. */
export interface UpdateNotice {
  id: number | string;
  title: string;
  channel?: string | null;
  createdAt?: string | null;
  changelog?: string | null;
}

export async function listUpdateNotices(signal: AbortSignal): Promise<UpdateNotice[]> {
  return identified(await api.get<UpdateNotice[]>("/platform/updates/notifications", { signal }).then(body));
}

const updateNoticesSeenKey = (userId: number): string => `tarvix:update-notifications:seen:${userId}`;

/** The ids of the notices that this user has opened on this device. */
export function seenNotices(userId: number): UpdateNotice["id"][] {
  try {
    return asList(JSON.parse(localStorage.getItem(updateNoticesSeenKey(userId)) ?? "[]"));
  } catch {
    return [];
  }
}

export function storeSeenNotices(userId: number, ids: UpdateNotice["id"][]): void {
  try {
    localStorage.setItem(updateNoticesSeenKey(userId), JSON.stringify(ids));
  } catch {
    // They stay seen as long as the page.
  }
}

/** The line under a notice's title: channel, day and the beginning of what changed. */
export function noticeSummary({ channel, createdAt, changelog }: UpdateNotice): string {
  const date = createdAt ? dayjs(createdAt) : undefined;
  const text = changelog?.replace(/\s+/g, " ").trim() ?? "";
  return [channel || "stable", date?.isValid() && date.format("DD/MM HH:mm"), cutText(text, 90)]
    .filter(Boolean)
    .join(" - ");
}
