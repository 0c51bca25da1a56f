const localAddress = /^http:\/\/(localhost|127\.0\.0\.1)(:\d+)?$/i;

/**
 * The back end's address for a page served from `host`. Companies that reach the client under a
 * "webchat" or "chatapp" host have their back end beside it, under the API label of the same domain.
 */
export function resolveBackendUrl(
  host: string = typeof location === "undefined" ? "localhost" : location.hostname,
  setting: string = import.meta.env.BACKEND_URL ?? "",
  apiLabel: string = import.meta.env.BACKEND_API_LABEL || "api",
): string {
  const configured = setting.trim().replace(/\/+$/, "");
  const [label, ...domain] = host.toLowerCase().split(".");
  const besidePage = domain.length >= 2 && (label === "webchat" || label === "chatapp");
  if (besidePage && (!configured || localAddress.test(configured))) {
    return `https://${[apiLabel, ...domain].join(".")}`;
  }
  return configured || "http://localhost:3000";
}

/** Every request, the realtime connection and every media address stand on it. */
export const backendBaseUrl = resolveBackendUrl();
