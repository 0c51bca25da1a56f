export interface TelephonyCall {
  id: number;
  createdAt?: string | null;
  /** Whatever isn't "inbound" went out. */
  direction?: string | null;
  caller?: string | null;
  callee?: string | null;
  durationSec?: number | null;
  status?: string | null;
  contact?: { name?: string | null } | null;
  /** The agent. */
  user?: { name?: string | null } | null;
  protocol?: string | null;
  /** Whether somebody still has to call back after a missed call. */
  returnStatus?: string | null;
}

/** How many calls there were, over the whole history that somebody may see. */
export interface TelephonyDashboard {
  cards?: {
    received?: number;
    answered?: number;
    missed?: number;
    pendingReturns?: number;
    originated?: number;
  };
}
