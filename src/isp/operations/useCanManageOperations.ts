import { useSession } from "../../core/session/AuthContext";
import { hasPermission } from "../../core/session/roles";

const operationsManagePermissions = ["company.manage_integrations", "platform.manage_integrations"];

/** Whether the signed-in user may change the collections and the follow-ups; everybody else reads and contacts. */
export function useCanManageOperations(): boolean {
  const { user } = useSession();
  return Boolean(user?.super) || hasPermission(user, ...operationsManagePermissions);
}
