/** Names of files look like sites, and nobody has one of these. */
const fileEndings = /^(?:pdf|docx?|xlsx?|csv|txt|jpe?g|png|mp[34])$/i;

/** What a reader takes for the site of an address: the first name with a dot, such as "banco.example". */
function siteIn(word: string): string | undefined {
  for (const [run] of word.matchAll(/[\p{L}\p{M}\p{N}_.-]+/gu)) {
    const names = run.split(".").filter(Boolean);
    const last = names.at(-1) ?? "";
    const isNumber = names.length === 4 && names.every((name) => /^\d{1,3}$/.test(name));
    const isName = names.length > 1 && /^\p{L}[\p{L}\p{M}\p{N}-]+$/u.test(last) && !fileEndings.test(last);
    if (isNumber || isName) return names.join(".");
  }
  return undefined;
}

/** Signs that nobody sees go, and those that look like a dot become one. */
const asRead = (text: string) =>
  text
    .normalize("NFKC")
    .replace(/\p{Default_Ignorable_Code_Point}|\u2800|[^\S ]/gu, "")
    .replace(/[。·‧∙⋅]/g, ".");

function sitesIn(text: string): string[] {
  const read = asRead(text);
  const sites = read.split(" ").flatMap((word) => siteIn(word) ?? []);
  // "banco .example" and "www. banco.example" are read as if the blank weren't there.
  const spaced = !sites.length && / \.|:\s*\/|www/i.test(read);
  return spaced ? [siteIn(read.replaceAll(" ", "")) ?? []].flat() : sites;
}

function hostOf(site: string): string {
  try {
    return new URL(`http://${site}`).hostname.replace(/^www\./, "");
  } catch {
    return site;
  }
}

/**
 * The address to which a link really leads, when its text reads as another one. Without the name that may stand before
 * its site: "https://banco.example@golpe.example" leads to the latter.
 */
export function addressBehind(text: string, href: string): string | undefined {
  const address = new URL(href);
  const [mailbox = ""] = address.protocol === "mailto:" ? [address.pathname] : [];
  if (mailbox && text.replace(/^mailto:/i, "").toLowerCase() === mailbox.toLowerCase()) return undefined;
  const host = hostOf(mailbox ? mailbox.slice(mailbox.lastIndexOf("@") + 1) : address.hostname);
  if (sitesIn(text).every((site) => hostOf(site) === host)) return undefined;
  address.username = "";
  address.password = "";
  return address.href;
}
