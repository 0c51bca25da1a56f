import { sameId } from "../data/records";
import { useRealtime } from "../realtime/useRealtime";
import { useSession } from "./AuthContext";
import { rereadUser } from "./session";

/** Follows what others change about the signed-in user, and catches up whenever the connection stands. */
export function useFollowUser(): void {
  const { user } = useSession();
  useRealtime("ready", () => void rereadUser({ lately: true }));
  useRealtime("user", (event) => {
    if (event.action === "update" && sameId(event.user.id, user.id)) void rereadUser();
  });
  // The user's record names its queues, for the filters and selects of every screen.
  useRealtime("queue", (event) => {
    const id = event.action === "delete" ? event.queueId : event.queue.id;
    if (user.queues?.some((queue) => sameId(queue.id, id))) void rereadUser();
  });
}
