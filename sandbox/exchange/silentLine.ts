/** What a customer's telephone says of its sound: it exists, and nothing is heard of it. */
const describe = (setup: string, { mid = "0", direction = "sendrecv", opus = "111", keys = "126" } = {}) =>
  [
    "v=0",
    "o=- 4611730 2 IN IP4 127.0.0.1",
    "s=-",
    "t=0 0",
    `a=group:BUNDLE ${mid}`,
    `m=audio 9 UDP/TLS/RTP/SAVPF ${opus} ${keys}`,
    "c=IN IP4 0.0.0.0",
    "a=rtcp:9 IN IP4 0.0.0.0",
    "a=ice-ufrag:sile",
    "a=ice-pwd:silentlinesilentlinesil",
    `a=fingerprint:sha-256 ${Array.from({ length: 32 }, (_, place) => (place + 160).toString(16).toUpperCase()).join(":")}`,
    `a=setup:${setup}`,
    `a=mid:${mid}`,
    `a=${direction}`,
    "a=rtcp-mux",
    `a=rtpmap:${opus} opus/48000/2`,
    `a=rtpmap:${keys} telephone-event/8000`,
    "",
  ].join("\r\n");

export const silentOffer = (): string => describe("actpass");

const mirrored: Partial<Record<string, string>> = { sendonly: "recvonly", recvonly: "sendonly" };

/** The side that answered first begins the secure line, and goes on being that side. */
export function silentAnswer(offer: string, setup: "active" | "passive" = "active"): string {
  const find = (pattern: RegExp) => pattern.exec(offer)?.[1];
  const direction = find(/^a=(sendrecv|sendonly|recvonly|inactive)\s*$/m) ?? "sendrecv";
  return describe(setup, {
    mid: find(/^a=mid:(\S+)/m),
    direction: mirrored[direction] ?? direction,
    opus: find(/^a=rtpmap:(\d+) opus\//m),
    keys: find(/^a=rtpmap:(\d+) telephone-event\/8000/m),
  });
}
