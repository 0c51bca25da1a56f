import { useSyncExternalStore } from "react";
import { sessionStore } from "./sessionStore";
import { storedCompanyId } from "./storedSession";

/**
 * The company whose events and records are followed; none while signed out. What a component reads from the
 * storage while it draws would be remembered for good; this follows the session.
 */
export function useCompanyId(): string | null {
  return useSyncExternalStore(sessionStore.subscribe, storedCompanyId);
}
