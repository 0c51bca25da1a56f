/** A message between the exchange and a telephone: a request, or with a code the response to one. */
export interface SipMessage {
  method: string;
  uri: string;
  code: number;
  headers: [name: string, value: string][];
  body: string;
}

export function parseSip(text: string): SipMessage | undefined {
  const end = text.indexOf("\r\n\r\n");
  const [first = "", ...lines] = text.slice(0, end < 0 ? undefined : end).split("\r\n");
  const headers = lines.map((line): [string, string] => {
    const colon = line.indexOf(":");
    return [line.slice(0, colon).trim(), line.slice(colon + 1).trim()];
  });
  const body = end < 0 ? "" : text.slice(end + 4);
  const [, code] = /^SIP\/2\.0 (\d{3})/.exec(first) ?? [];
  const [, method = "", uri = ""] = /^([A-Z]+) (\S+) SIP\/2\.0$/.exec(first) ?? [];
  if (!code && !method) return undefined;
  const message = { method, uri, code: Number(code) || 0, headers, body };
  return { ...message, method: method || (headerOf(message, "CSeq").split(" ")[1] ?? "") };
}

export const headerOf = ({ headers }: Pick<SipMessage, "headers">, name: string): string =>
  headers.find(([one]) => one.toLowerCase() === name.toLowerCase())?.[1] ?? "";

/** The text of a message; `first` is its first line. */
export function sipText(first: string, headers: [string, string][], body = ""): string {
  const all: [string, string][] = [
    ...headers,
    ...(body && !headers.some(([name]) => name === "Content-Type")
      ? ([["Content-Type", "application/sdp"]] as [string, string][])
      : []),
    ["Content-Length", String(Buffer.byteLength(body))],
  ];
  return `${[first, ...all.map(([name, value]) => `${name}: ${value}`)].join("\r\n")}\r\n\r\n${body}`;
}

export const tagOf = (address: string): string => /;tag=([^;\s]+)/.exec(address)?.[1] ?? "";

/** The user and the host of the first address in a header. */
export function addressOf(header: string): { user: string; host: string } {
  const [, user = "", host = ""] = /sips?:([^@>;]+)@([^>;:?]+)/.exec(header) ?? [];
  return { user: decodeURIComponent(user), host };
}

/** The value of a parameter such as `nonce="..."`. */
export const parameterOf = (header: string, name: string): string =>
  new RegExp(`(?:^|[\\s,])${name}="?([^",]*)"?`).exec(header)?.[1] ?? "";
