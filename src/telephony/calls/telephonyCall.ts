import { i18n } from "../../core/i18n/i18n";

declare module "../../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    /** Something about the company's telephony is new: calls begin with "telephony:". */
    "telephony-event": { type?: string } | null | undefined;
  }
}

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

/** How a call went, in words; a state that has none reads as it came. */
export const callStateText = (status: string | null | undefined): string =>
  status ? i18n.t(`telephonyOverview.callStates.${status}`, { defaultValue: status }) : "—";

/** "2:05", also for more than an hour: "60:00". */
export function callDuration(seconds: unknown): string {
  if (typeof seconds !== "number" || !Number.isFinite(seconds)) return "—";
  const whole = Math.max(0, Math.floor(seconds));
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, "0")}`;
}
