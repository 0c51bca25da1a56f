export interface WebchatAddress {
  /** The public name of the widget. */
  token: string;
  /** Opened by a link of its own, not in another site's frame. */
  linkMode: boolean;
  /** Of the short link that led here; empty without one. */
  linkCode: string;
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** What the page's address says: "/webchat/<token>?m=link&k=<code>". */
export function readWebchatAddress({
  pathname,
  search,
}: Pick<Location, "pathname" | "search">): WebchatAddress {
  const query = new URLSearchParams(search);
  return {
    token: decoded(pathname.split("/")[2] ?? ""),
    linkMode: query.get("m") === "link",
    linkCode: query.get("k") ?? "",
  };
}
