/** The same call reaches all tabs within this time, in ms. */
const moment = 1000;

const others =
  typeof BroadcastChannel === "undefined" ? undefined : new BroadcastChannel("tarvix:refused-calls");

/** All tabs of somebody ring for one call: what is refused in one is refused in the others, too. */
export function shareRefusals(onRefused: (number: string) => void) {
  let latest = { number: "", at: 0 };
  others?.addEventListener("message", ({ data: number }: MessageEvent<string>) => {
    latest = { number, at: Date.now() };
    onRefused(number);
  });
  return {
    tell: (number: string) => others?.postMessage(number),
    /** Another tab was quicker than the exchange is here. */
    isRefused: (number: string) => latest.number === number && Date.now() - latest.at < moment,
  };
}
