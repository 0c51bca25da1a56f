/*
 * Holds each company's telephone exchange in memory and plays the calls that pass through it.
 * telephonyOf builds the world from the company's users and contacts, and the other functions read
 * that world or add to its lists. Extensions, links and connections refer to each other by id, so
 * a person is found from an extension by way of its link. addCall puts a ringing call into the
 * same world and returns the means to answer and finish it, announcing each change. An extension's
 * state isn't stored but worked out whenever it is asked for.
 */
import type { TelephonyCall } from "../../src/telephony/calls/telephonyCall";
import {
  activeConnection,
  type TelephonyConnection,
} from "../../src/telephony/connection/telephonyConnection";
import type { CallGroup, PbxQueue } from "../../src/telephony/extensions/callGroup";
import type {
  TelephonyExtension,
  UserExtensionLink,
} from "../../src/telephony/extensions/telephonyExtension";
import { announce } from "../realtime";
import { type Company, companyState, type Person } from "./company";
import { nextId } from "./ids";

/** An extension with what only the exchange knows. */
export interface HeldExtension
  extends Omit<TelephonyExtension, "sipSecret" | "status" | "settings" | "linkedUser"> {
  /** The password with which a telephone signs on; empty while there is none. */
  secret: string;
  /**
   * Null when no exchange was active as the extension was added.
   */
  telephonyConnectionId: number | null;
  /** A telephone is signed on with it. */
  registered: boolean;
}

/**
 * Holds ids only; whoever needs the person or the extension looks them up in the company and in
 * the world.
 */
export interface HeldLink extends Omit<UserExtensionLink, "user" | "extension"> {
  permissions: { ligar: boolean; atender: boolean; transferir: boolean };
}

/** What the telephone's settings, the exchange and the administrators' screens are made from. */
interface TelephonyWorld {
  connections: TelephonyConnection[];
  /**
   * Joined to people through links alone, so an extension without a link belongs to nobody.
   */
  extensions: HeldExtension[];
  links: HeldLink[];
  groups: CallGroup[];
  queues: PbxQueue[];
  /** The newest first. */
  calls: TelephonyCall[];
}

/** Every company's telephones speak under a name of its own. */
const domainOf = ({ id }: Company) => `empresa${id}.voz.example`;

/** A former exchange, switched off but still the default, beside the one that is in use. */
function seedConnections(company: Company): TelephonyConnection[] {
  const domain = domainOf(company);
  const common = {
    port: 5038,
    username: "",
    password: "",
    defaultContext: "from-internal",
    defaultOutboundPrefix: "",
    transport: "tcp",
  };
  // Active and default fall on different exchanges on purpose of contrast: choosing by isDefault
  // gives the old one, choosing by active the one that carries the WebRTC settings.
  return [
    {
      ...common,
      id: nextId("telephonyConnection"),
      name: "Central antiga",
      provider: "issabel",
      host: "10.20.0.5",
      active: false,
      isDefault: true,
      status: "disabled",
      settings: {},
    },
    {
      ...common,
      id: nextId("telephonyConnection"),
      name: "Velora Telephony Core",
      provider: "velora_core",
      host: "10.20.0.9",
      active: true,
      isDefault: false,
      status: "online",
      settings: {
        sipDomain: domain,
        webRtcEnabled: true,
        webRtcWebSocketUrl: `wss://${domain}/ws`,
        webRtcSipDomain: domain,
        webRtcIceServers: "",
      },
    },
  ];
}

/**
 * Only the number and the name are required; whatever else a seed states replaces the default in
 * addExtension.
 */
type ExtensionSeed = Partial<HeldExtension> & { extension: string; displayName: string };

/**
 * The seeds lead to different states: 1004 is online and 1006 inactive. 1005 has no secret but
 * reads as offline while nobody is linked to it; a link turns that into linked_without_secret.
 */
const extensionSeeds: ExtensionSeed[] = [
  { extension: "1001", displayName: "Ana Souza", webrtc: true },
  { extension: "1002", displayName: "Bruno Lima", webrtc: true },
  { extension: "1003", displayName: "Carla Mendes", webrtc: true, canTransfer: true },
  { extension: "1004", displayName: "Recepção", registered: true },
  { extension: "1005", displayName: "Plantão", secret: "" },
  { extension: "1006", displayName: "Sala de reunião", active: false, canDialExternal: false },
];

/**
 * A UUID without its hyphens, which leaves 32 hexadecimal digits.
 */
export const randomSecret = () => crypto.randomUUID().replaceAll("-", "");

export function addExtension(world: TelephonyWorld, fields: ExtensionSeed): HeldExtension {
  // The given fields come last and win over every default, so an empty secret stays empty instead
  // of being replaced by the random one. The connections must be in the world already, since the
  // active one is looked up here.
  const extension: HeldExtension = {
    id: nextId("telephonyExtension"),
    secret: randomSecret(),
    canDialExternal: true,
    canReceive: true,
    canTransfer: false,
    webrtc: false,
    active: true,
    technology: "PJSIP",
    registered: false,
    telephonyConnectionId: activeConnection(world.connections)?.id ?? null,
    ...fields,
  };
  world.extensions.push(extension);
  return extension;
}

/** Gives a person an extension; their first one is the primary one. */
export function linkExtension(
  { links }: TelephonyWorld,
  user: Pick<Person, "id">,
  extension: Pick<HeldExtension, "id">,
  fields: Partial<HeldLink> = {},
): HeldLink {
  // isPrimary is settled before the link is pushed, or the new link would count as an earlier one.
  // Inactive links count too, and fields may override the outcome.
  const link: HeldLink = {
    id: nextId("userExtension"),
    userId: user.id,
    telephonyExtensionId: extension.id,
    isPrimary: !links.some(({ userId }) => userId === user.id),
    active: true,
    permissions: { ligar: true, atender: true, transferir: true },
    ...fields,
  };
  links.push(link);
  return link;
}

/** How calls went, again and again through the past days. */
const courses: Partial<TelephonyCall>[] = [
  { direction: "inbound", status: "answered", durationSec: 185 },
  { direction: "outbound", status: "finished", durationSec: 64 },
  { direction: "inbound", status: "missed", durationSec: 0, returnStatus: "aguardando_retorno" },
  {
    direction: "outbound",
    status: "cliente_nao_atendeu",
    durationSec: 0,
    returnStatus: "cliente_nao_atendeu",
  },
  { direction: "inbound", status: "chamada_atendida", durationSec: 412 },
  { direction: "inbound", status: "missed", durationSec: 0, returnStatus: "retorno_concluido" },
  { direction: "outbound", status: "failed", durationSec: null },
  { direction: "inbound", status: "finished", durationSec: 3605 },
];

const hour = 3_600_000;
const trunkNumber = "551140028900";

/**
 * Makes 64 past calls by going round the courses. Every third call comes from or goes to a number
 * that is no contact's, and missed calls have no agent. A company without customers or agents is
 * no obstacle: the lookup finds nothing, and the call gets an outside number or a null user.
 */
function seedCalls(company: Company): TelephonyCall[] {
  const customers = company.contacts.filter(({ isGroup }) => !isGroup);
  const agents = company.users.filter(({ profile }) => profile === "user");
  // Place 0 lies about 41 minutes back and place 63 about four and a half days, so the list comes
  // out newest first, as the world's calls must be.
  return Array.from({ length: 64 }, (_, place) => {
    const course = courses[place % courses.length];
    const contact = place % 3 === 2 ? undefined : customers[place % customers.length];
    const outside = contact?.number ?? `5511${940_000_000 + place * 7919}`;
    const inbound = course?.direction === "inbound";
    const agent = course?.status === "missed" ? undefined : agents[place % agents.length];
    return {
      ...course,
      id: nextId("telephonyCall"),
      createdAt: new Date(Date.now() - (place + 0.4) * 1.7 * hour).toISOString(),
      caller: inbound ? outside : "1001",
      callee: inbound ? trunkNumber : outside,
      contact: contact ? { name: contact.name } : null,
      user: agent ? { name: agent.name } : null,
      protocol: contact ? `LIG${20260 + place}` : null,
    };
  });
}

/** In a whole company the agents have their extensions; in a story whoever needs one is given it. */
const linkedInWholeCompany = ["Ana", "Bruno"];

/**
 * The connections come first because the group, the queue and the extensions all take the active
 * one's id. The extensions are added once the world exists, since addExtension and linkExtension
 * push into its lists.
 */
export const telephonyOf = companyState<TelephonyWorld>((company) => {
  const connections = seedConnections(company);
  const telephonyConnectionId = activeConnection(connections)?.id ?? null;
  const strategy = "ring_all";
  const world: TelephonyWorld = {
    connections,
    extensions: [],
    links: [],
    groups: [
      {
        id: nextId("callGroup"),
        name: "Suporte",
        code: "600",
        strategy,
        ringTimeout: 30,
        telephonyConnectionId,
      },
    ],
    queues: [
      {
        id: nextId("pbxQueue"),
        name: "Financeiro",
        number: "700",
        strategy,
        timeout: 45,
        telephonyConnectionId,
      },
    ],
    calls: seedCalls(company),
  };
  // Somebody whose name begins with Gustavo is the mark of a whole company.
  const whole = company.users.some(({ name }) => name.startsWith("Gustavo"));
  for (const seed of extensionSeeds) {
    const extension = addExtension(world, seed);
    const user = company.users.find(({ name }) => name === seed.displayName);
    // Links only where a user bears exactly the seed's display name. Ana Souza and Bruno Lima are
    // left out unless the company is whole, while Carla Mendes is linked in either case if she is
    // there.
    const linked = user && (whole || !linkedInWholeCompany.some((name) => user.name.startsWith(name)));
    if (linked) linkExtension(world, user, extension);
  }
  return world;
});

/** A call that begins now, told to everybody who follows the calls. */
export function addCall(
  company: Company,
  { direction, caller, callee }: { direction: "inbound" | "outbound"; caller: string; callee: string },
) {
  const world = telephonyOf(company);
  const inbound = direction === "inbound";
  const outside = inbound ? caller : callee;
  // The company's side is the callee of an inbound call and the caller of an outbound one. It must
  // be an extension's number: "1002" leads through its link to a user, while a number no extension
  // has leaves the call without one.
  const extension = world.extensions.find((one) => one.extension === (inbound ? callee : caller));
  const link = world.links.find((one) => one.telephonyExtensionId === extension?.id);
  const user = company.users.find(({ id }) => id === link?.userId);
  const contact = company.contacts.find(({ number }) => number === outside);
  const call: TelephonyCall = {
    id: nextId("telephonyCall"),
    createdAt: new Date().toISOString(),
    direction,
    caller,
    callee,
    durationSec: null,
    status: "ringing",
    contact: contact ? { name: contact.name } : null,
    user: user ? { name: user.name } : null,
  };
  // Put in front, because the list is kept newest first.
  world.calls.unshift(call);
  // Only the id is sent, so the call has to be changed before this is called, or whoever then
  // reads it finds the old state.
  const tell = () => announce(company, "telephony-event", { type: "telephony:call", callId: call.id });
  // The moment of answering in milliseconds; 0 means that nobody has answered.
  let answered = 0;
  tell();
  return {
    answer: () => {
      answered = Date.now();
      call.status = "answered";
      tell();
    },
    // The default is worked out when the call ends: finished if it was answered, otherwise missed
    // for an inbound call and cliente_nao_atendeu for an outbound one.
    finish: (status = answered ? "finished" : inbound ? "missed" : "cliente_nao_atendeu") => {
      // A call that has ended keeps its first outcome; finishing it again neither changes nor
      // announces anything.
      if (!["ringing", "answered"].includes(call.status ?? "")) return;
      call.status = status;
      // Counted from the answer, not from the first ring, in whole seconds: 64,400 ms give 64, and
      // an unanswered call gives 0.
      call.durationSec = answered ? Math.round((Date.now() - answered) / 1000) : 0;
      if (status === "missed") call.returnStatus = "aguardando_retorno";
      tell();
    },
  };
}

/** Telephones and screens read their settings again. */
export const announceTelephonySettings = (company: Company): void =>
  announce(company, "telephony-event", { type: "configuration_changed" });

/** The state of an extension, and why it is so. */
export function extensionState(
  { connections, links }: TelephonyWorld,
  extension: HeldExtension,
): { status: string; reason: string } {
  // Without an active exchange both are undefined, which counts as WebRTC not being configured.
  const { webRtcEnabled, webRtcWebSocketUrl } = activeConnection(connections)?.settings ?? {};
  const linked = links.some(
    ({ telephonyExtensionId, active }) => telephonyExtensionId === extension.id && active !== false,
  );
  // The first check that fits decides, so their order is a ranking. An inactive extension is
  // inactive even with a telephone signed on, and a telephone signed on outweighs a missing
  // secret.
  if (!extension.active) return { status: "inactive", reason: "Ramal inativo no cadastro." };
  if (extension.registered) return { status: "online", reason: "Telefone registrado no PABX." };
  if (linked && !extension.secret) {
    return { status: "linked_without_secret", reason: "Ramal vinculado sem senha SIP." };
  }
  // Asked only of WebRTC extensions, and it comes before the question of a link: an unlinked one
  // without an address gets this state rather than offline.
  if (extension.webrtc && (!webRtcEnabled || !webRtcWebSocketUrl)) {
    return { status: "webrtc_not_configured", reason: "WebRTC sem endereço configurado." };
  }
  if (linked)
    return { status: "linked_no_registration", reason: "Nenhum telefone registrado com este ramal." };
  return { status: "offline", reason: "Nenhum telefone registrado com este ramal." };
}
