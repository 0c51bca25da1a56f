import { useState } from "react";
import { usePoll } from "../../core/data/usePoll";
import { listUpdateNotices, seenNotices, storeSeenNotices, type UpdateNotice } from "./updateNotices";

const readEvery = 120_000;

/** The platform's news, and which of them this user has opened. */
export function useUpdateNotices(userId: number) {
  const { data } = usePoll(userId, listUpdateNotices, readEvery);
  const [seen, setSeen] = useState(() => seenNotices(userId));

  const notices = data ?? [];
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
