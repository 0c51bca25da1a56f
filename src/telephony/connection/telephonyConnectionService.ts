import { api, body } from "../../core/http/api";
import type { TelephonyConnection, TelephonyConnectionSettings } from "./telephonyConnection";

/** What the exchange is signed in to with has no business in a browser, so it goes no further than here. */
export const withoutCredentials = (connection: TelephonyConnection): TelephonyConnection => ({
  ...connection,
  username: "",
  password: "",
});

export const listTelephonyConnections = (signal?: AbortSignal) =>
  api
    .get<TelephonyConnection[] | null>("/telephony/connections", { signal })
    .then(body)
    .then((connections) => (connections ?? []).map(withoutCredentials));

export const saveTelephonyConnection = (
  { id, transport }: Pick<TelephonyConnection, "id" | "transport">,
  settings: Partial<TelephonyConnectionSettings>,
) => api.put(`/telephony/connections/${id}`, { transport, settings });
