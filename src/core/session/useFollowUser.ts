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
}
