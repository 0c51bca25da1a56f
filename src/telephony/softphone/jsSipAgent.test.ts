// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { headerOf, parseSip, type SipMessage, sipText, tagOf } from "../../../sandbox/exchange/sipMessage";
import { LostLine, type SipCall } from "./sipAgent";

/** What the exchange was asked, over all lines. */
let asked: SipMessage[];
let line: Line | undefined;
/** New lines are refused. */
let away: boolean;
/** For how long it registers the browser. */
let granted: number;
/** With which code it answers a registration; 0 is no answer. */
let registers: number;
const onLost = vi.fn();
const onIncoming = vi.fn<(call: SipCall) => void>();
/**
 * Does nothing until open replaces it, so afterEach can call it even if no agent was opened.
 */
let stop = () => {};
/** The request that began the call. */
let first: SipMessage | undefined;

/** Answers a request over the line that stands now. */
function reply(request: SipMessage | undefined, code: number, more: [string, string][] = [], body = "") {
  if (!request) throw new Error("nothing to answer");
  // A SIP response repeats these headers of its request, and by them the agent finds the request
  // it belongs to.
  const names = ["Via", "From", "Call-ID", "CSeq"];
  const to = headerOf(request, "To");
  const headers: [string, string][] = [
    ...names.map((name): [string, string] => [name, headerOf(request, name)]),
    ["To", tagOf(to) ? to : `${to};tag=there`],
    ...more,
  ];
  line?.onmessage({ data: sipText(`SIP/2.0 ${code} So`, headers, body) });
}

class Line {
  static OPEN = 1;
  readyState = 0;
  onopen = () => {};
  onclose = (_event: object) => {};
  onmessage = (_event: { data: string }) => {};
  constructor() {
    // Opens in a later turn, when the agent has had time to set its handlers. Whether the line is
    // away is decided at that moment, not when it was created.
    setTimeout(() => {
      if (away) this.break();
      else {
        line = this;
        this.readyState = 1;
        this.onopen();
      }
    });
  }
  break() {
    // The state changes before the handler runs. 1006 is the code a browser gives for a connection
    // that broke without a closing word.
    this.readyState = 3;
    this.onclose({ code: 1006, reason: "" });
  }
  close() {
    this.readyState = 3;
  }
  send(text: string) {
    const message = parseSip(text);
    // Responses have a code and requests don't. What the agent answers, and what isn't a SIP
    // message, stays out of the list.
    if (!message || message.code) return;
    asked.push(message);
    if (message.method !== "REGISTER" || !registers) return;
    // A desk telephone of the same extension is listed first.
    const own = headerOf(message, "Contact").replace(/;expires=\d+/, `;expires=${granted}`);
    setTimeout(() => reply(message, registers, [["Contact", `<sip:1001@192.0.2.7:5060>;expires=3, ${own}`]]));
  }
}

let connection: Connection | undefined;
class Connection extends EventTarget {
  connectionState = "connected";
  constructor() {
    super();
    connection = this;
  }
  /**
   * Gathering counts as finished, so an offer can be sent without waiting for further addresses.
   */
  iceGatheringState = "complete";
  signalingState = "have-local-offer";
  localDescription = { type: "offer", sdp: "v=0\r\n" };
  createOffer = async () => this.localDescription;
  createAnswer = this.createOffer;
  setLocalDescription = async () => undefined;
  setRemoteDescription = async () => undefined;
  getSenders = () => [];
  close = () => undefined;
}

/**
 * Registrations are left out, since their renewals come by time and would disturb the order that
 * the tests compare.
 */
const methods = () => asked.map(({ method }) => method).filter((method) => method !== "REGISTER");
/** The exchange asks something within the call. */
const ask = (method: string, more: [string, string][], body = "") => {
  // "From" and "To" change places below, because now the other side asks within the call that this
  // telephone began.
  const invite = first!;
  const headers: [string, string][] = [
    ["Via", "SIP/2.0/WS voz.example;branch=z9hG4bKthere"],
    ["Max-Forwards", "70"],
    ["From", `${headerOf(invite, "To")};tag=there`],
    ["To", headerOf(invite, "From")],
    ["Call-ID", headerOf(invite, "Call-ID")],
    ["CSeq", `7 ${method}`],
    ["Contact", "<sip:there@voz.example>"],
    ...more,
  ];
  // Requests within a call go to the address that the telephone gave as its contact.
  const uri = /<([^>]+)>/.exec(headerOf(invite, "Contact"))?.[1];
  line?.onmessage({ data: sipText(`${method} ${uri} SIP/2.0`, headers, body) });
};
const last = (name: string) => asked.findLast(({ method }) => method === name);
const settle = (ms = 10) => vi.advanceTimersByTimeAsync(ms);
const taken: [string, string][] = [
  ["Contact", "<sip:there@voz.example>"],
  ["Content-Type", "application/sdp"],
];

const open = async () => {
  const { openSipAgent } = await import("./jsSipAgent");
  const agent = await openSipAgent({
    uri: "sip:1001@voz.example",
    webSocketUrl: "wss://voz.example/sip",
    username: "1001",
    password: "senha",
    displayName: "Ana",
    domain: "voz.example",
    peerConnection: () => ({}),
    onIncoming,
    onLost,
  });
  stop = agent.stop;
  // The registration needs the fake clock to move. Awaiting it alone would never end, so both run
  // together.
  await Promise.all([agent.register(), settle()]);
  return agent;
};
const dial = async () => {
  const agent = await open();
  const call = agent.call("1002", { getTracks: () => [] } as unknown as MediaStream);
  await settle();
  first = last("INVITE");
  // Ringing brings the contact but no description of the sound, hence the first of the two
  // headers.
  reply(first, 180, taken.slice(0, 1));
  return call;
};
const talk = async () => {
  const call = await dial();
  reply(last("INVITE"), 200, taken, "v=0\r\n");
  await settle();
  expect(call.state).toBe("established");
  // Forgets how the call came about, so that the tests on a running call see what follows it.
  asked = [];
  return call;
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal("WebSocket", Line);
  vi.stubGlobal("RTCPeerConnection", Connection);
  vi.stubGlobal("RTCSessionDescription", class {});
  asked = [];
  away = false;
  granted = 600;
  registers = 200;
  onLost.mockClear();
});
afterEach(() => {
  stop();
  vi.useRealTimers();
});

test("the registration is renewed in the time granted to this telephone, whatever others of the extension got", async () => {
  await open();
  await settle(290_000);
  // With 600 seconds granted, nothing is renewed in the first 290. The 3 seconds of the desk
  // telephone would have brought many renewals by now.
  expect(asked).toHaveLength(1);
  // From now on the exchange grants less.
  granted = 60;
  await settle(310_000);
  const before = asked.length;
  expect(before).toBeGreaterThan(1);
  await settle(60_000);
  expect(asked.length - before).toBeGreaterThanOrEqual(1);
  expect(asked.length - before).toBeLessThanOrEqual(2);
});

test.each([
  [0, true],
  [503, true],
  [403, false],
])("a registration that is answered with %i may be tried again: %s", async (code, again) => {
  registers = code;
  // Caught at once and turned into a value, as the failure comes while the clock is moved below
  // and would otherwise count as unhandled.
  const refused = open().catch((failure: unknown) => failure);
  // Longer than the 32 seconds after which SIP gives up a request that nobody answers, which the
  // case with 0 needs.
  await settle(40_000);
  expect((await refused) instanceof LostLine).toBe(again);
});

test("a reloaded page is the same telephone, a copied tab another one", async () => {
  const instance = async () => {
    stop();
    // Loading the module anew forgets what it held in memory, as a reload does. What identifies
    // the telephone has to come from the storage.
    vi.resetModules();
    asked = [];
    await open();
    return /\+sip\.instance="<urn:uuid:([^>]+)>"/.exec(headerOf(asked[0]!, "Contact"))?.[1];
  };
  const first = await instance();
  expect(first).toBeTruthy();
  // Taken before the page is left: a copied tab starts with the storage of a page that is still
  // open. With this state put back, the telephone must take another identity.
  const copied = { ...sessionStorage };
  window.dispatchEvent(new Event("pagehide"));
  expect(await instance()).toBe(first);

  sessionStorage.clear();
  for (const [name, value] of Object.entries(copied)) sessionStorage.setItem(name, value);
  expect(await instance()).not.toBe(first);
});

test("a call that rings while its line breaks says why it ends, and the next line cancels it and takes a new one", async () => {
  const agent = await open();
  const begin = () => agent.call("1002", { getTracks: () => [] } as unknown as MediaStream);
  const call = begin();
  await settle();
  reply(last("INVITE"), 180, taken.slice(0, 1));
  const ended = vi.fn();
  call.follow(ended);
  away = true;
  line?.break();
  expect(ended).toHaveBeenCalledExactlyOnceWith("ended", expect.objectContaining({ code: 503 }));
  // Dialled while there is no line. It has to wait for the next one, and there the CANCEL of the
  // first call goes ahead of its INVITE.
  const next = begin();
  await settle(2000);
  away = false;
  await settle(10_000);
  expect(methods()).toEqual(["INVITE", "CANCEL", "INVITE"]);
  expect(next.state).toBe("waiting");
});

test.each([
  ["that the exchange doesn't answer", false, { code: 408, reason: "Request Timeout" }],
  ["that a person hangs up", true, undefined],
])("a call %s ends with this reason", async (_which, hangsUp, reason) => {
  const agent = await open();
  const call = agent.call("1002", { getTracks: () => [] } as unknown as MediaStream);
  const ended = vi.fn();
  call.follow(ended);
  await settle();
  if (hangsUp) call.hangUp();
  // SIP gives an unanswered INVITE 32 seconds. The first case ends by that with 408; in the second
  // the call is over before, and the timeout must not report it again.
  await settle(33_000);
  expect(ended).toHaveBeenCalledExactlyOnceWith("ended", reason);
});

/** A call that rang while the line broke, and is taken over the next one. */
const takeAfterBreak = async () => {
  await open();
  // The agent takes calls at the address it registered, so the INVITE is sent to that one.
  const uri = /<([^>]+)>/.exec(headerOf(last("REGISTER")!, "Contact"))?.[1];
  const headers: [string, string][] = [
    ["Via", "SIP/2.0/WS voz.example;branch=z9hG4bKrings"],
    ["Max-Forwards", "70"],
    ["From", "<sip:1002@voz.example>;tag=there"],
    ["To", "<sip:1001@voz.example>"],
    ["Call-ID", "rings"],
    ["CSeq", "1 INVITE"],
    ...taken,
  ];
  line?.onmessage({ data: sipText(`INVITE ${uri} SIP/2.0`, headers, "v=0\r\n") });
  const call = onIncoming.mock.lastCall![0];
  // The line breaks while the call still rings. After 3.5 seconds there is a new one, and the
  // answer goes out over that.
  line?.break();
  await settle(3500);
  call.answer({ getTracks: () => [] } as unknown as MediaStream);
  await settle();
  return call;
};

test("a call that was taken after a break outlives the lost word for it", async () => {
  const call = await takeAfterBreak();
  await settle(1500);
  // The newest INVITE in the list is one the agent sent itself after the break. The other side
  // never confirms the first answer, and 40 seconds are longer than SIP would wait for that.
  reply(last("INVITE"), 200, taken, "v=0\r\n");
  await settle(40_000);
  expect(call.state).toBe("established");
});

test.each([false, true])(
  "hanging up at once after a break leaves nobody in silence; in another one: %s",
  async (again) => {
    const call = await takeAfterBreak();
    away = again;
    // In the second case the line is gone again when the person hangs up, so the BYE has to wait
    // for the next one. Both cases must end with exactly one.
    if (again) line?.break();
    call.hangUp();
    await settle();
    away = false;
    await settle(5000);
    expect(methods()).toEqual(["BYE"]);
  },
);

test("hanging up reaches the other side, though its answer crosses it", async () => {
  const call = await dial();
  call.hangUp();
  expect(methods()).toEqual(["INVITE", "CANCEL"]);
  // The other side had answered before the CANCEL reached it. Its answer needs an ACK, and a BYE
  // is then what ends the call.
  reply(last("INVITE"), 200, taken, "v=0\r\n");
  await settle();
  expect(methods()).toEqual(["INVITE", "CANCEL", "ACK", "BYE"]);
});

test("hanging up while the line is away is said when it is back, and that line stays", async () => {
  const call = await talk();
  away = true;
  line?.break();
  call.hangUp();
  // For the person the call is over at once, though the other side can't know it yet.
  expect(call.state).toBe("ended");
  await settle(5000);
  expect(methods()).toEqual([]);
  away = false;
  await settle(10_000);
  expect(methods()).toEqual(["BYE"]);
  reply(last("BYE"), 200);
  await settle(60_000);
  expect(onLost).not.toHaveBeenCalled();
});

test("a line that stays away is given up half a minute after the call", async () => {
  const call = await talk();
  away = true;
  line?.break();
  call.hangUp();
  await settle(29_000);
  expect(onLost).not.toHaveBeenCalled();
  await settle(2000);
  expect(onLost).toHaveBeenCalledOnce();
});

test.each([
  [200, "established"],
  [408, "established"],
  [488, "established"],
  // The exchange doesn't know the call any more.
  [481, "ended"],
])("after a break the exchange learns the new way to a call; its %i leaves it %s", async (code, state) => {
  const call = await talk();
  line?.break();
  await settle(3500);
  expect(methods()).toEqual(["INVITE"]);
  // The tag of the other side shows that this INVITE belongs to the running call and doesn't begin
  // a new one.
  expect(tagOf(headerOf(last("INVITE")!, "To"))).toBe("there");
  reply(last("INVITE"), code, taken, "v=0\r\n");
  await settle();
  expect(call.state).toBe(state);
  // Refused, it is tried again: the other side may have been away as well.
  await settle(2500);
  // 408 and 488 leave the call alone but bring a second try. After 200 there is nothing left to
  // tell, and after 481 there is no call to tell it for.
  expect(methods().filter((method) => method === "INVITE")).toHaveLength([408, 488].includes(code) ? 2 : 1);
});

test.each([
  ["at once", 0],
  ["later", 5000],
])("a transfer that the exchange took on and that fails %s is a failure", async (_when, delay) => {
  const call = await talk();
  const onFailed = vi.fn();
  const transfer = call.transfer("1003", onFailed).then(
    () => "done",
    ({ message }: Error) => message,
  );
  // 202 merely says that the transfer was taken on. How it went comes later in a NOTIFY, whose
  // body holds the status line of the new call.
  reply(last("REFER"), 202);
  await settle(delay);
  const event: [string, string][] = [
    ["Event", "refer"],
    ["Subscription-State", "terminated;reason=noresource"],
    ["Content-Type", "message/sipfrag"],
  ];
  ask("NOTIFY", event, "SIP/2.0 486 Busy Here");
  // After 5 seconds the promise has already settled as done, so the failure can reach the caller
  // through onFailed alone. Without the delay the promise itself is rejected.
  if (delay) expect(onFailed).toHaveBeenCalledWith({ code: 486, reason: "Busy Here" });
  expect(await transfer).toBe(delay ? "done" : "486 Busy Here");
  expect(call.state).toBe("established");
});

test("a transfer is refused while the line is away, and isn't made up for later", async () => {
  const call = await talk();
  away = true;
  line?.break();
  await expect(call.transfer("1003", () => undefined)).rejects.toThrow("desconectado");
  away = false;
  await settle(10_000);
  // The one INVITE tells the exchange the new way to the call. No REFER follows, so the refused
  // transfer wasn't kept.
  expect(methods()).toEqual(["INVITE"]);
  expect(call.state).toBe("established");
});

test("nobody sends this telephone to another number", async () => {
  await talk();
  ask("REFER", [["Refer-To", "<sip:1009@voz.example>"]]);
  await settle();
  expect(methods()).not.toContain("INVITE");
  // 603 is SIP's "Decline"; the sender learns that the transfer was turned down.
  expect(last("NOTIFY")?.body).toContain("603");
});

test("a page that is left says goodbye", async () => {
  await talk();
  window.dispatchEvent(new Event("pagehide"));
  // Checked without moving the clock: a page that is being left gets no later turn, so the BYE
  // must go out within the event.
  expect(methods()).toEqual(["BYE"]);
});

test("a call outlives a short loss of its sound, and ends after half a minute without", async () => {
  const call = await talk();
  const become = (state: string) => {
    connection!.connectionState = state;
    connection!.dispatchEvent(new Event("connectionstatechange"));
  };
  become("disconnected");
  await settle(20_000);
  become("connected");
  await settle(20_000);
  become("disconnected");
  await settle(20_000);
  // Going from "disconnected" to "failed" doesn't start the half minute again: 20 seconds before
  // it and 10 after it end the call. The return to "connected" did, or the call would have ended
  // earlier.
  become("failed");
  expect(call.state).toBe("established");
  await settle(10_000);
  expect(call.state).toBe("ended");
  expect(methods()).toEqual(["BYE"]);
});
