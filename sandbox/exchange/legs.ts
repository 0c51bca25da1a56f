import { randomUUID } from "node:crypto";
import type { WebSocket } from "ws";
import type { Company } from "../world/company";
import type { HeldExtension } from "../world/telephony";
import { headerOf, type SipMessage, sipText, tagOf } from "./sipMessage";

/** A telephone that is signed on. */
export interface Phone {
  company: Company;
  extension: HeldExtension;
  domain: string;
  socket: WebSocket;
  /** Where its page wants to be called. */
  contact: string;
}

/** One side of a call: the exchange and one telephone. Two of them joined are two people who talk. */
export interface Leg {
  phone: Phone;
  callId: string;
  /** The exchange's and the telephone's names in this call, with their tags. */
  here: string;
  there: string;
  count: number;
  /** The exchange called the telephone, not the other way round. */
  toPhone?: true;
  /** The telephone's own request that waits for an answer. */
  invite?: SipMessage;
  /** How the exchange's request is taken back, until it is answered. */
  cancel?: () => void;
  peer?: Leg;
  /** Tells the records how it ended. */
  onEnd?: () => void;
}

export const legs = new Map<string, Leg>();

const token = () => randomUUID().slice(0, 12).replaceAll("-", "");
type Answered = (response: SipMessage) => void;
/** Requests of the exchange that wait for a response. */
const waiting = new Map<string, Answered>();

export const takeResponse = (response: SipMessage): void => {
  // It bears the name of the call that is taken back, whose own answer is still to come.
  if (headerOf(response, "CSeq").endsWith("CANCEL")) return;
  const branch = /;branch=([^;\s]+)/.exec(headerOf(response, "Via"))?.[1] ?? "";
  waiting.get(branch)?.(response);
  if (response.code >= 200) waiting.delete(branch);
};

interface Sent {
  method: string;
  body?: string;
  branch?: string;
  /** A response to a request has its number. */
  count?: number;
  more?: [string, string][];
  onResponse?: Answered;
}

function request(leg: Leg, { method, body = "", branch = `z9hG4bK${token()}`, ...more }: Sent): string {
  const count = more.count ?? ++leg.count;
  if (more.onResponse) waiting.set(branch, more.onResponse);
  const { phone, callId, here, there } = leg;
  const headers: [string, string][] = [
    ["Via", `SIP/2.0/WS exchange.invalid;branch=${branch}`],
    ["Max-Forwards", "69"],
    ["From", here],
    ["To", there],
    ["Call-ID", callId],
    ["CSeq", `${count} ${method}`],
    ["Contact", `<sip:exchange@${phone.domain};transport=ws>`],
    ...(more.more ?? []),
  ];
  phone.socket.send(sipText(`${method} ${phone.contact} SIP/2.0`, headers, body));
  return branch;
}

const reasons: Partial<Record<number, string>> = {
  100: "Trying",
  180: "Ringing",
  200: "OK",
  202: "Accepted",
  401: "Unauthorized",
  403: "Forbidden",
  404: "Not Found",
  407: "Proxy Authentication Required",
  480: "Temporarily Unavailable",
  481: "Call Does Not Exist",
  486: "Busy Here",
  487: "Request Terminated",
  488: "Not Acceptable Here",
  503: "Service Unavailable",
};

/** Answers a request of a telephone. */
export function respond(
  { socket, domain }: Pick<Phone, "socket" | "domain">,
  asked: SipMessage,
  code: number,
  { body = "", tag = "", more = [] as [string, string][] } = {},
): void {
  const to = headerOf(asked, "To");
  const headers: [string, string][] = [
    ["Via", headerOf(asked, "Via")],
    ["From", headerOf(asked, "From")],
    ["To", tagOf(to) || code === 100 ? to : `${to};tag=${tag || token()}`],
    ["Call-ID", headerOf(asked, "Call-ID")],
    ["CSeq", headerOf(asked, "CSeq")],
    ["Contact", `<sip:exchange@${domain};transport=ws>`],
    ...more,
  ];
  socket.send(sipText(`SIP/2.0 ${code} ${reasons[code] ?? "Refused"}`, headers, body));
}

/** The side of a telephone that calls somebody. */
export function legOfInvite(phone: Phone, invite: SipMessage): Leg {
  const leg: Leg = {
    phone,
    invite,
    callId: headerOf(invite, "Call-ID"),
    here: `${headerOf(invite, "To")};tag=${token()}`,
    there: headerOf(invite, "From"),
    count: 100,
  };
  legs.set(leg.callId, leg);
  respond(phone, invite, 100);
  return leg;
}

/** Answers the call that a telephone asked for: it rings, is taken with a description of the sound, or refused. */
export function answerInvite(leg: Leg, code: number, body = ""): void {
  if (!leg.invite) return;
  respond(leg.phone, leg.invite, code, { body, tag: tagOf(leg.here) });
  if (code >= 200) leg.invite = undefined;
  if (code >= 300) legs.delete(leg.callId);
}

interface Call {
  from: { name: string; number: string };
  /** Without one the telephone describes its sound first, and is told the other's with `acknowledge`. */
  offer?: string;
  onRinging?: () => void;
  onAnswer: (description: string, acknowledge: (answer: string) => void) => void;
  onRefused?: (code: number) => void;
}

/** Calls a telephone. */
export function callPhone(phone: Phone, { from, offer, onRinging, onAnswer, onRefused }: Call): Leg {
  const { domain, extension } = phone;
  const leg: Leg = {
    phone,
    callId: `x${token()}${token()}`,
    here: `"${from.name}" <sip:${from.number}@${domain}>;tag=${token()}`,
    there: `<sip:${extension.extension}@${domain}>`,
    count: 0,
    toPhone: true,
  };
  legs.set(leg.callId, leg);
  const branch = request(leg, {
    method: "INVITE",
    ...(offer && { body: offer }),
    onResponse: (response) => {
      if (response.code < 200) {
        if (response.code > 100) onRinging?.();
        return;
      }
      leg.cancel = undefined;
      leg.there = headerOf(response, "To");
      const count = Number(headerOf(response, "CSeq").split(" ")[0]);
      if (response.code >= 300) {
        legs.delete(leg.callId);
        request(leg, { method: "ACK", branch, count });
        onRefused?.(response.code);
        return;
      }
      if (offer) request(leg, { method: "ACK", count });
      onAnswer(response.body, (answer) => request(leg, { method: "ACK", count, body: answer }));
    },
  });
  leg.cancel = () => {
    request(leg, { method: "CANCEL", branch, count: 1 });
  };
  return leg;
}

/** Passes on that the sound changes, such as on hold, and answers with the other side's description. */
export const renegotiate = (leg: Leg, offer: string, onAnswer: (description: string, code: number) => void) =>
  request(leg, {
    method: "INVITE",
    body: offer,
    onResponse: (response) => {
      if (response.code < 200) return;
      request(leg, { method: "ACK", count: Number(headerOf(response, "CSeq").split(" ")[0]) });
      onAnswer(response.body, response.code);
    },
  });

/** Says what became of a transfer that was taken on. */
export const reportTransfer = (leg: Leg, code: number) =>
  request(leg, {
    method: "NOTIFY",
    body: `SIP/2.0 ${code} ${reasons[code] ?? "Refused"}`,
    more: [
      ["Event", "refer"],
      ["Subscription-State", "terminated;reason=noresource"],
      ["Content-Type", "message/sipfrag"],
    ],
  });

/** Ends one side of a call, and by it the other. */
export function endLeg(leg: Leg | undefined, { told = false } = {}): void {
  if (!leg || !legs.delete(leg.callId)) return;
  if (!told) {
    if (leg.invite) respond(leg.phone, leg.invite, 480, { tag: tagOf(leg.here) });
    else if (leg.cancel) leg.cancel();
    else request(leg, { method: "BYE" });
  }
  leg.onEnd?.();
  endLeg(leg.peer);
}

export function join(one: Leg, other: Leg): void {
  one.peer = other;
  other.peer = one;
}
