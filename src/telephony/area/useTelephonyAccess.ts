import { useLoad } from "../../core/data/useLoad";
import { failureStatus } from "../../core/http/failure";
import { useSession } from "../../core/session/AuthContext";
import { readTrunks } from "../trunks/trunk";

/** Asks for what only administrators of the telephony get. */
async function mayAdminister(): Promise<boolean> {
  try {
    await readTrunks();
    return true;
  } catch (failure) {
    if ([401, 403].includes(failureStatus(failure) ?? 0)) return false;
    throw failure;
  }
}

interface Access {
  /** Whether the person administers the company's telephony; null while nobody knows. */
  allowed: boolean | null;
  error: boolean;
  retry: () => void;
}

export function useTelephonyAccess(): Access {
  const { user } = useSession();
  const scope = `${user.companyId ?? ""}:${user.id ?? ""}`;
  const { data, error, loading, reload } = useLoad(scope, mayAdminister, { report: false });
  return { allowed: loading ? null : (data ?? null), error: !loading && !!error, retry: reload };
}
