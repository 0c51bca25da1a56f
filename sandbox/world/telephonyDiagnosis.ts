/*
 * Sums up one extension and the active exchange afresh at each call, taking the state from
 * extensionState so that both agree.
 */
import { activeConnection } from "../../src/telephony/connection/telephonyConnection";
import type { TelephonyDiagnostic } from "../../src/telephony/extensions/telephonyDiagnostic";
import type { Company } from "./company";
import { extensionState, type HeldExtension, telephonyOf } from "./telephony";

/** What every diagnosis says of an extension and of the way to it. */
export function diagnoseParts(company: Company, extension: HeldExtension): TelephonyDiagnostic {
  const world = telephonyOf(company);
  const connection = activeConnection(world.connections);
  const { webRtcEnabled, webRtcWebSocketUrl, webRtcSipDomain } = connection?.settings ?? {};
  // The secret and the addresses are told only as present or absent. databaseStatus follows the
  // active flag alone, so an extension can be active here and still offline. Without an active
  // exchange, connection is null and the three WebRTC flags are false.
  return {
    extension: { extension: extension.extension, status: extensionState(world, extension).status },
    databaseStatus: extension.active ? "active" : "inactive",
    hasSipSecret: Boolean(extension.secret),
    connection: connection ? { name: connection.name, status: connection.status } : null,
    webRtc: {
      enabled: Boolean(webRtcEnabled),
      hasWebSocketUrl: Boolean(webRtcWebSocketUrl),
      hasSipDomain: Boolean(webRtcSipDomain),
    },
    checkedAt: new Date().toISOString(),
  };
}
