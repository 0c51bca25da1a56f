import { useState } from "react";
import { usePoll } from "../../core/data/usePoll";
import { api, body } from "../../core/http/api";
import { seenNotices, storeSeenNotices, type UpdateNotice } from "./updateNotices";

const readEvery = 120_000;

async function listNotices(signal: AbortSignal): Promise<UpdateNotice[]> {
  const notices = await api.get<unknown>("/platform/updates/notifications", { signal }).then(body);
  return Array.isArray(notices) ? notices : [];
}

/** The platform's news, and which of them this user has opened. */
export function useUpdateNotices(userId: number) {
  const { data, error } = usePoll(userId, listNotices, readEvery);
  const [seen, setSeen] = useState(() => seenNotices(userId));

  const notices = error ? [] : (data ?? []);
  return {
    notices,
    unseen: notices.filter(({ id }) => !seen.includes(id)),
    markSeen: (id: UpdateNotice["id"]) => {
      if (seen.includes(id)) return;
      const ids = [...seen, id];
      setSeen(ids);
      storeSeenNotices(userId, ids);
    },
  };
}
