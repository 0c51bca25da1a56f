import { useEffect, useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { api, body } from "../../core/http/api";
import { seenNotices, storeSeenNotices, type UpdateNotice } from "./updateNotices";

const readEvery = 120_000;

/** The platform's news, and which of them this user has opened. */
export function useUpdateNotices(userId: number) {
  const { data, reload } = useLoad(
    userId,
    (signal) => api.get<unknown>("/platform/updates/notifications", { signal }).then(body),
    { report: false },
  );
  const [seen, setSeen] = useState(() => seenNotices(userId));

  useEffect(() => {
    const timer = setInterval(reload, readEvery);
    return () => clearInterval(timer);
  }, [reload]);

  const notices = Array.isArray(data) ? (data as UpdateNotice[]) : [];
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
