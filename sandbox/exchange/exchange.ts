import { randomUUID } from "node:crypto";
import type { Server } from "node:http";
import { type WebSocket, WebSocketServer } from "ws";
import { announce } from "../realtime";
import type { Company } from "../world/company";
import { addCall, type HeldExtension, telephonyOf } from "../world/telephony";
import { isGenuine } from "./digest";
import {
  answerInvite,
  callPhone,
  endLeg,
  join,
  type Leg,
  legOfInvite,
  legs,
  type Phone,
  renegotiate,
  reportTransfer,
  respond,
  takeResponse,
} from "./legs";
import { silentAnswer, silentOffer } from "./silentLine";
import { addressOf, headerOf, parameterOf, parseSip, type SipMessage, tagOf } from "./sipMessage";

/*
 * A telephone exchange for the browser's telephones. People of one company call each other with real sound; a
 * customer outside answers after a moment and says nothing. Numbers that end in 404, 486 or 488 are refused so.
 */

/** Every telephone that is signed on, by its line; the newest comes last. */
const phones = new Map<WebSocket, Phone>();
/** Whose telephones speak under which name. */
const domains = new Map<string, Company>();
export const nameDomain = (domain: string, company: Company): void => void domains.set(domain, company);

/** How the exchange of a company behaves. */
interface Manner {
  /** An extension may be registered by one device only. */
  oneDevice?: boolean;
  /** Until then it is starting, and registers nobody. */
  startsUntil?: number;
}
const manners = new Map<number, Manner>();
export const setManner = (companyId: number, manner: Manner): void => void manners.set(companyId, manner);

/** Which browser an extension is registered by, and until when; also after its line broke. */
const places = new Map<HeldExtension, { instance: string; until: number }>();

const isOutside = (number: string) => number.replace(/\D/g, "").length >= 8;

/** The telephones of an extension whose lines stand: each tab of somebody has one. */
const phonesOf = (company: Company, extension: string): Phone[] =>
  [...phones.values()].filter(
    (phone) =>
      phone.company === company &&
      phone.extension.extension === extension &&
      phone.socket.readyState === phone.socket.OPEN,
  );
const phoneOf = (company: Company, extension: string): Phone | undefined =>
  phonesOf(company, extension).at(-1);

/** Why a number can't be reached. */
function refusalOf(company: Company, number: string): number | undefined {
  const [refused] = /(?:404|486|488)$/.exec(number) ?? [];
  if (refused) return Number(refused);
  if (isOutside(number) || phoneOf(company, number)) return undefined;
  return telephonyOf(company).extensions.some((one) => one.extension === number) ? 480 : 404;
}

/** A telephone calls a number. */
function placeCall(phone: Phone, invite: SipMessage): void {
  const { company, extension } = phone;
  const { user: number } = addressOf(invite.uri);
  const caller = legOfInvite(phone, invite);
  const record = addCall(company, { direction: "outbound", caller: extension.extension, callee: number });
  const refuse = (code: number) => {
    answerInvite(caller, code);
    record.finish("failed");
  };
  const refused = refusalOf(company, number);
  if (refused) {
    refuse(refused);
    return;
  }
  caller.onEnd = () => record.finish();
  if (isOutside(number)) {
    setTimeout(() => answerInvite(caller, 180), 200);
    setTimeout(() => {
      if (!caller.invite) return;
      answerInvite(caller, 200, silentAnswer(invite.body));
      record.answer();
    }, 900);
    return;
  }
  const callee = phoneOf(company, number);
  if (!callee) return;
  const called = callPhone(callee, {
    from: { name: extension.displayName ?? "", number: extension.extension },
    offer: invite.body,
    onRinging: () => answerInvite(caller, 180),
    onAnswer: (answer) => {
      answerInvite(caller, 200, answer);
      record.answer();
    },
    onRefused: refuse,
  });
  join(caller, called);
}

/** Somebody outside calls an extension. All its telephones ring, until one takes the call. */
export function callFromOutside(
  company: Company,
  extension: string,
  from: { name: string; number: string },
): boolean {
  const called = phonesOf(company, extension);
  if (called.length === 0) return false;
  const record = addCall(company, { direction: "inbound", caller: from.number, callee: extension });
  const ringing = called.map((phone) => {
    const leg = callPhone(phone, {
      from,
      offer: silentOffer(),
      onAnswer: () => {
        for (const other of ringing) if (other !== leg) endLeg(other);
        leg.onEnd = () => record.finish();
        record.answer();
      },
      onRefused: () => {
        if (!ringing.some(({ callId }) => legs.has(callId))) record.finish("missed");
      },
    });
    return leg;
  });
  return true;
}

/** Connects an extension with a number by calling both: the far side first when it is a telephone of the company. */
export function connect(company: Company, extension: string, number: string): void {
  const near = phoneOf(company, extension);
  const far = phoneOf(company, number);
  if (!near) return;
  if (!far) {
    if (isOutside(number)) callFromOutside(company, extension, { name: "", number });
    return;
  }
  const called = callPhone(far, {
    from: { name: near.extension.displayName ?? "", number: extension },
    onAnswer: (offer, acknowledge) => {
      const agent = callPhone(near, {
        from: { name: far.extension.displayName ?? "", number },
        offer,
        onAnswer: acknowledge,
        onRefused: () => endLeg(called),
      });
      join(called, agent);
    },
  });
}

type Asker = Pick<Phone, "socket" | "domain">;

/** Both sides hang up, and who stays is connected with the new number. When that can't be reached, they talk on. */
function transfer(leg: Leg, asked: SipMessage, asker: Asker): void {
  const { company, extension } = leg.phone;
  const { user: target } = addressOf(headerOf(asked, "Refer-To"));
  const other = leg.peer?.phone;
  const customer = addressOf(leg.here).user;
  respond(asker, asked, 202);
  const refused = refusalOf(company, target);
  reportTransfer(leg, refused ?? 200);
  if (refused) return;
  endLeg(leg);
  setTimeout(() => {
    if (other) connect(company, other.extension.extension, target);
    else if (target !== extension.extension) callFromOutside(company, target, { name: "", number: customer });
  }, 200);
}

function inCall(leg: Leg, message: SipMessage, socket: WebSocket): void {
  const asker = { socket, domain: leg.phone.domain };
  switch (message.method) {
    case "ACK":
      return;
    case "CANCEL":
      respond(asker, message, 200);
      if (leg.invite) respond(asker, leg.invite, 487);
      endLeg(leg, { told: true });
      return;
    case "BYE":
      respond(asker, message, 200);
      endLeg(leg, { told: true });
      return;
    case "REFER":
      transfer(leg, message, asker);
      return;
    case "INVITE":
      // Nothing else tells over which line the telephone is reached in this call.
      leg.phone = { ...leg.phone, socket };
      if (!leg.peer) {
        const body = silentAnswer(message.body, leg.toPhone ? "passive" : "active");
        respond(asker, message, 200, { body });
      } else if (leg.peer.phone.socket.readyState !== socket.OPEN) respond(asker, message, 480);
      else renegotiate(leg.peer, message.body, (body, code) => respond(asker, message, code, { body }));
      return;
    default:
      respond(asker, message, 200);
  }
}

interface SignedOn {
  socket: WebSocket;
  domain: string;
  company: Company;
  extension: HeldExtension;
}

/** Who sends a request, once the password has proved it. */
function proven(socket: WebSocket, message: SipMessage): SignedOn | undefined {
  const { user, host: domain } = addressOf(headerOf(message, "From"));
  const company = domains.get(domain);
  const extension = company && telephonyOf(company).extensions.find((one) => one.extension === user);
  const registers = message.method === "REGISTER";
  const credentials = headerOf(message, registers ? "Authorization" : "Proxy-Authorization");
  if (!company || !extension?.active || !extension.secret) {
    respond({ socket, domain }, message, 404);
    return undefined;
  }
  if (
    parameterOf(credentials, "username") !== user ||
    !isGenuine(credentials, message.method, domain, extension.secret)
  ) {
    const challenge = `Digest realm="${domain}", nonce="${randomUUID()}", qop="auth", algorithm=MD5`;
    const name = registers ? "WWW-Authenticate" : "Proxy-Authenticate";
    respond({ socket, domain }, message, registers ? 401 : 407, { more: [[name, challenge]] });
    return undefined;
  }
  return { socket, domain, company, extension };
}

function signOff(phone: Phone): void {
  phones.delete(phone.socket);
  if (phoneOf(phone.company, phone.extension.extension)) return;
  phone.extension.registered = false;
  announce(phone.company, "telephony-event", { type: "telephony:extension" });
}

function register(socket: WebSocket, message: SipMessage): void {
  const known = proven(socket, message);
  if (!known) return;
  const { company, extension } = known;
  const { oneDevice = false, startsUntil = 0 } = manners.get(company.id) ?? {};
  if (Date.now() < startsUntil) {
    respond(known, message, 503);
    return;
  }
  const contact = headerOf(message, "Contact");
  const expires = Number(/;expires=(\d+)/.exec(contact)?.[1] ?? headerOf(message, "Expires") ?? 600);
  const instance = /\+sip\.instance="([^"]*)"/.exec(contact)?.[1] ?? "";
  const place = places.get(extension);
  if (oneDevice && place && place.instance !== instance && Date.now() < place.until) {
    respond(known, message, 403);
    return;
  }
  places.set(extension, { instance, until: Date.now() + expires * 1000 });
  // All devices of the extension are listed: a telephone on the desk comes first, with a time of its own.
  const desk = `<sip:${extension.extension}@192.0.2.7:5060>;expires=3`;
  respond(known, message, 200, { more: [["Contact", oneDevice ? contact : `${desk}, ${contact}`]] });
  const held = phones.get(socket);
  if (expires === 0) {
    if (held) signOff(held);
    return;
  }
  phones.delete(socket);
  phones.set(socket, { ...known, contact: /<([^>]+)>/.exec(contact)?.[1] ?? "" });
  if (!extension.registered) announce(company, "telephony-event", { type: "telephony:extension" });
  extension.registered = true;
}

function receive(socket: WebSocket, text: string): void {
  const message = parseSip(text);
  if (!message) return;
  if (message.code) {
    takeResponse(message);
    return;
  }
  if (message.method === "REGISTER") {
    register(socket, message);
    return;
  }
  const leg = legs.get(headerOf(message, "Call-ID"));
  if (leg) {
    inCall(leg, message, socket);
    return;
  }
  if (message.method === "INVITE" && !tagOf(headerOf(message, "To"))) {
    const phone = proven(socket, message) && phones.get(socket);
    if (phone) placeCall(phone, message);
    return;
  }
  if (message.method !== "ACK") respond({ socket, domain: "exchange.invalid" }, message, 481);
}

/** So long a telephone may stay away before its call is over. */
const patience = 30_000;

function forget(socket: WebSocket): void {
  setTimeout(() => {
    const phone = phones.get(socket);
    if (phone) signOff(phone);
    for (const leg of [...legs.values()]) if (leg.phone.socket === socket) endLeg(leg, { told: true });
  }, patience);
}

/** Until when the telephones of a company get no line. */
const closed = new Map<number, number>();

/** The lines of a company's telephones break, and new ones are refused for so many seconds. */
export function dropTelephones(companyId: number, seconds = 0): void {
  closed.set(companyId, Date.now() + seconds * 1000);
  for (const { company, socket } of phones.values()) if (company.id === companyId) socket.terminate();
}

export function startExchange(server: Server): void {
  const lines = new WebSocketServer({ noServer: true, handleProtocols: () => "sip" });
  server.on("upgrade", (request, socket, head) => {
    const [, companyId] = /^\/sip\/(\d+)/.exec(request.url ?? "") ?? [];
    if (!companyId) return;
    if (Date.now() < (closed.get(Number(companyId)) ?? 0)) {
      socket.end("HTTP/1.1 503 Service Unavailable\r\n\r\n");
      return;
    }
    lines.handleUpgrade(request, socket, head, (line) => {
      line.on("message", (data) => receive(line, String(data)));
      line.on("close", () => forget(line));
    });
  });
}
