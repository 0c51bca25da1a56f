/**
 * The same address over HTTPS, when the page was opened without it on the product's own domain; nothing when
 * the page may stay. The page shell runs it before anything else, so it stands on its own.
 */
export function secureAddress(
  { protocol, hostname, href }: Pick<Location, "protocol" | "hostname" | "href">,
  productDomain: string,
): string | undefined {
  const host = hostname.toLowerCase();
  const domain = productDomain.trim().toLowerCase();
  const own = domain !== "" && (host === domain || host.endsWith(`.${domain}`));
  return own && protocol === "http:" ? href.replace(/^http:/i, "https:") : undefined;
}
