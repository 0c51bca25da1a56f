import { backendBaseUrl } from "./backendUrl";

/**
 * The address of a file that the back end keeps. Relative addresses stand on the back end's own; whole
 * ones stay as they are. Only addresses that a browser may load as a file come through: anything else
 * gives the empty text.
 */
export function mediaUrl(path: string | null | undefined): string {
  // What the back end sends may be anything, whatever its type says.
  const text = typeof path === "string" && path.trim();
  if (!text) return "";
  if (/^(blob:|data:(image|audio|video)\/)/i.test(text)) return text;
  try {
    const address = new URL(text, `${backendBaseUrl}/`);
    return /^https?:$/.test(address.protocol) ? address.href : "";
  } catch {
    return "";
  }
}

const openable = ["http:", "https:"];
const openableInTexts = [...openable, "mailto:", "tel:"];

/** The address when a link may lead there, else nothing. */
export function safeLink(address: string | null | undefined, inText = false): string | undefined {
  try {
    const url = new URL(typeof address === "string" ? address.trim() : "");
    return (inText ? openableInTexts : openable).includes(url.protocol) ? url.href : undefined;
  } catch {
    return undefined;
  }
}

/** Opens another site in a tab that learns nothing of this one. Answers whether it was opened. */
export function openExternal(address: string | null | undefined): boolean {
  const link = safeLink(address, true);
  if (!link) return false;
  window.open(link, "_blank", "noopener,noreferrer");
  return true;
}
