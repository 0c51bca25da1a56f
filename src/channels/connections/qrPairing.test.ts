import { expect, test } from "vitest";
import { lacksCode, newPairing, type QrPairingEvent, qrDialogState, qrPairingReducer } from "./qrPairing";

const session = (status: string, qrcode = ""): QrPairingEvent => ({
  type: "session",
  session: { status, qrcode },
});
const seconds = (count: number) => Array<QrPairingEvent>(count).fill({ type: "second" });
const after = (...events: QrPairingEvent[]) => events.reduce(qrPairingReducer, newPairing);

test.each<[what: string, events: QrPairingEvent[], state: string]>([
  ["nothing has been answered", [], "generating_qr"],
  ["the session starts", [session("OPENING")], "generating_qr"],
  ["a code is there", [session("qrcode", "a")], "qr_ready"],
  ["the code has a second left", [session("qrcode", "a"), ...seconds(59)], "qr_ready"],
  ["the code has run out", [session("qrcode", "a"), ...seconds(60)], "expired"],
  [
    "the same code again gives no time",
    [session("qrcode", "a"), ...seconds(59), session("qrcode", "a"), ...seconds(1)],
    "expired",
  ],
  ["another code came", [session("qrcode", "a"), ...seconds(60), session("qrcode", "b")], "qr_ready"],
  ["the telephone confirms", [session("qrcode", "a"), session("PAIRING")], "authenticating"],
  ["the telephone has scanned", [session("qrcode", "a"), session("Connecting")], "qr_scanned"],
  ["the code went away without a word", [session("qrcode", "a"), session("DISCONNECTED")], "qr_scanned"],
  ["it pairs without a code", [session("scanned")], "authenticating"],
  ["nobody confirmed in two minutes", [session("PAIRING"), ...seconds(120)], "timeout"],
  ["it connected after all", [session("PAIRING"), ...seconds(120), session(" LoggedIn ")], "connected"],
  ["the provider gave up", [session("failed", "a")], "error"],
  ["it begins anew", [session("qrcode", "a"), ...seconds(60), { type: "restart" }], "generating_qr"],
])("%s", (_, events, state) => {
  expect(qrDialogState(after(...events))).toBe(state);
});

test("a session without a code asks for one by itself once, until another code has come", () => {
  const empty = session("QRCODE");
  const restarted: QrPairingEvent[] = [{ type: "restart" }, { type: "restarted" }];
  const asks = (...events: QrPairingEvent[]) => {
    const pairing = after(...events);
    return [lacksCode(pairing), pairing.restarted];
  };
  expect(asks(empty)).toEqual([true, false]);
  expect(asks(empty, ...restarted)).toEqual([false, true]);
  expect(asks(empty, ...restarted, empty)).toEqual([true, true]);
  expect(asks(empty, ...restarted, session("qrcode", "a"), empty)).toEqual([true, false]);
});
