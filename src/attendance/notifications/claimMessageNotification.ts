const keepFor = 60_000;

/** Messages for which some tab has sounded, with the time. */
const notified = new Map<string, number>();

const channel =
  typeof BroadcastChannel === "undefined" ? undefined : new BroadcastChannel("tarvix:notified-messages");

channel?.addEventListener("message", ({ data }: MessageEvent<{ messageId?: unknown }>) => {
  if (data?.messageId) notified.set(String(data.messageId), Date.now());
});

/**
 * All tabs get an event in the same moment, before any of them can tell the others. The browser gives a
 * lock to one of them alone, and that tab keeps it for as long as the claim counts.
 */
function isFirstTab(key: string): Promise<boolean> {
  const { locks } = navigator;
  if (!locks) return Promise.resolve(true);
  return new Promise((resolve) => {
    locks
      .request(`tarvix:notified:${key}`, { ifAvailable: true }, (lock) => {
        resolve(lock !== null);
        return lock ? new Promise((done) => setTimeout(done, keepFor)) : undefined;
      })
      .catch(() => resolve(true));
  });
}

/** Resolves to whether this tab may sound for a message; one tab of the browser gets it within a minute. */
export async function claimMessageNotification(
  messageKey: string | number | null | undefined,
): Promise<boolean> {
  if (!messageKey) return true;
  const key = String(messageKey);
  const now = Date.now();
  // The oldest stand first.
  for (const [held, time] of notified) {
    if (now - time <= keepFor) break;
    notified.delete(held);
  }
  if (notified.has(key)) return false;
  notified.set(key, now);
  if (!(await isFirstTab(key))) return false;
  try {
    channel?.postMessage({ messageId: key });
  } catch {
    // The lock has kept the other tabs quiet.
  }
  return true;
}
