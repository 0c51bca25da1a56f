/*
 * Builds what one company's telephone exchange starts with, and keeps it for as long as the
 * company lives. The first call of `callFlowOf` for a company runs the builder; later calls get
 * the same object back, so whatever a caller changes in its arrays stays changed. Records point to
 * one another by id: the route leads to the menu, the menu to the company's queues, and the
 * holiday to the opening hours. That is why those records are made one by one before the world is
 * put together.
 */
import type {
  CallFlowRecord,
  ConfigPublication,
  TelephonyAudio,
} from "../../src/telephony/callFlow/callFlow";
import type { CallTimelineEvent } from "../../src/telephony/callFlow/callFlowService";
import type { OutboundRoute } from "../../src/telephony/routes/outboundRoute";
import type { TelephonyTrunk } from "../../src/telephony/trunks/trunk";
import { companyState } from "./company";
import { nextId } from "./ids";

/** What the exchange does with calls from and to the outside. */
export interface CallFlowWorld {
  trunks: TelephonyTrunk[];
  outbound: OutboundRoute[];
  ivrs: CallFlowRecord[];
  audios: TelephonyAudio[];
  schedules: CallFlowRecord[];
  holidays: CallFlowRecord[];
  music: CallFlowRecord[];
  routes: CallFlowRecord[];
  /** The newest first. */
  publications: ConfigPublication[];
  /**
   * Starts empty: the builder enters version 1 in `publications` alone.
   */
  published: Map<string, ConfigPublication>;
  events: CallTimelineEvent[];
}

/**
 * Fills in a whole trunk from a name and a live status. `registrationState` follows the
 * `liveStatus` argument, so only "online" reads "Registered", while "offline" and "legacy" leave
 * it blank. `more` is spread last and wins over every default, as with the reserve trunk's 10
 * channels instead of 30.
 */
const trunk = (name: string, liveStatus: string, more: Partial<TelephonyTrunk> = {}): TelephonyTrunk => ({
  id: nextId("trunk"),
  name,
  liveStatus,
  host: "sip.operadora.example",
  port: 5060,
  username: "551140028900",
  authUsername: "",
  callerIdNumber: "551140028900",
  maxChannels: 30,
  codecs: "alaw,ulaw",
  active: true,
  registrationState: liveStatus === "online" ? "Registered" : "",
  sipDomain: "voz.conectafibra.example",
  ...more,
});

/**
 * The creation date is counted back 40 days from the moment of the call. A recording counts as
 * processed unless `more` says otherwise.
 */
const audio = (name: string, category: string, more: Partial<TelephonyAudio> = {}): TelephonyAudio => ({
  id: nextId("callFlow-audios"),
  name,
  category,
  active: true,
  processed: true,
  durationSeconds: 12,
  sizeBytes: 196_000,
  createdAt: new Date(Date.now() - 40 * 86_400_000).toISOString(),
  ...more,
});

/**
 * Days 1 to 5, one interval each. This single array goes into the opening hours of every company,
 * so replace it there rather than change it in place, or the others change with it.
 */
const workdays = [1, 2, 3, 4, 5].map((day) => ({ day, intervals: [{ start: "08:00", end: "18:00" }] }));

/**
 * Queues are read once, when the state is first asked for, so they must be in the company by then.
 * Ones that come later don't reach the menu.
 */
export const callFlowOf = companyState<CallFlowWorld>(({ queues }) => {
  const main = trunk("Operadora principal", "online");
  const welcome = audio("Boas-vindas", "welcome");
  const menu = audio("Menu principal", "menu");
  const hours: CallFlowRecord = {
    id: nextId("callFlow-schedules"),
    name: "Horário comercial",
    active: true,
    timezone: "America/Sao_Paulo",
    weeklySchedule: workdays,
  };
  // Digit 1 and the timeout lead to the first queue, digit 2 to the second. A company with a
  // single queue gets null for digit 2, and one without queues gets null in all three places.
  const ivr: CallFlowRecord = {
    id: nextId("callFlow-ivrs"),
    name: "Atendimento",
    active: true,
    description: "Responde a todas as linhas",
    audioId: menu.id,
    timeoutSeconds: 8,
    maxRetries: 3,
    timeoutDestinationType: "queue",
    timeoutDestinationId: queues[0]?.id ?? null,
    invalidDestinationType: "hangup",
    settings: { repeatMenu: true, welcomeAudioId: welcome.id },
    nodes: [
      {
        digit: "1",
        description: "Suporte",
        actionType: "queue",
        actionPayload: { id: queues[0]?.id ?? null },
      },
      {
        digit: "2",
        description: "Financeiro",
        actionType: "queue",
        actionPayload: { id: queues[1]?.id ?? null },
      },
    ],
  };
  // Comes after the trunk, the hours and the menu because it holds the ids of all three.
  const route: CallFlowRecord = {
    id: nextId("callFlow-routes"),
    name: "Linha principal",
    active: true,
    telephonyTrunkId: main.id,
    didNumber: "",
    priority: 0,
    destinationType: "ivr",
    destinationId: ivr.id,
    settings: { scheduleId: hours.id, closedDestination: { type: "hangup" } },
  };
  // The outbound pattern takes eleven digits: two from 1 to 9, then a 9, then any eight, such as
  // 11987654321. The one event lies an hour back and has digit 2 pressed on the route above, which
  // is the menu's second choice.
  return {
    trunks: [
      main,
      trunk("Operadora reserva", "offline", { maxChannels: 10 }),
      trunk("Tronco da central antiga", "legacy"),
    ],
    outbound: [
      {
        id: nextId("outboundRoute"),
        name: "Celulares",
        dialPattern: "_[1-9][1-9]9XXXXXXXX",
        prependDigits: "",
        stripDigits: 0,
        primaryTrunkId: main.id,
        backupTrunkId: null,
        active: true,
      },
    ],
    ivrs: [ivr],
    audios: [
      welcome,
      menu,
      audio("Espera", "hold"),
      audio("Aviso novo", "information", { processed: false }),
    ],
    schedules: [hours],
    holidays: [
      {
        id: nextId("callFlow-holidays"),
        name: "Natal",
        active: true,
        telephonyTimeConditionId: hours.id,
        startDate: "2026-12-25T00:00:00.000Z",
        recurrentYearly: true,
        settings: { intervals: [] },
      },
    ],
    music: [],
    routes: [route],
    publications: [{ id: nextId("publication"), version: 1, status: "applied" }],
    published: new Map(),
    events: [
      {
        id: nextId("callEvent"),
        createdAt: new Date(Date.now() - 3_600_000).toISOString(),
        status: "digit",
        linkedId: "1766487600.42",
        payload: { RouteId: route.id, Digit: "2" },
      },
    ],
  };
});
