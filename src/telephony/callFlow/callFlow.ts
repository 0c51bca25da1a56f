export type CallFlowKind = "ivrs" | "audios" | "schedules" | "holidays" | "music" | "routes";

/** The newer addresses stand apart from the older ones. */
const telephonyApiBase = "/api/v1/telephony";

export const callFlowTitles: Record<CallFlowKind, string> = {
  ivrs: "URAs",
  audios: "Áudios",
  schedules: "Horários",
  holidays: "Feriados",
  music: "Música de espera",
  routes: "Rotas de entrada",
};

export const callFlowEndpoints: Record<CallFlowKind, string> = {
  ivrs: "/telephony/ivrs",
  audios: "/telephony/audios",
  schedules: "/telephony/time-conditions",
  holidays: "/telephony/holidays",
  music: `${telephonyApiBase}/music-classes`,
  routes: "/telephony/inbound-routes",
};

export const callFlowAddress = (rest: string): string => `${telephonyApiBase}/${rest}`;

type Id = number | string | null;

/** Where a call goes: a menu, a queue, an extension, or an end. */
export interface Destination {
  type: string;
  id?: Id;
}
export interface CallDestination extends Destination {
  name: string;
}

export interface TimeInterval {
  start: string;
  /** "24:00" is the end of the day. */
  end: string;
}

/** What customers press, and where it leads. */
export interface IvrOption {
  digit: string;
  description?: string | null;
  destination: Destination;
  actionType?: string | null;
  actionPayload?: { id?: Id } | null;
}

/** What an option, a menu or a route says beside its own fields. */
export interface CallFlowSettings {
  [key: string]: unknown;
  welcomeAudioId?: Id;
  invalidAudioId?: Id;
  repeatMenu?: boolean;
  /** The hours of a holiday; none means closed. */
  intervals?: TimeInterval[];
  scheduleId?: Id;
  musicId?: Id;
  closedAudioId?: Id;
  closedDestination?: Destination;
  goodbyeAudioId?: Id;
}

/** A record of any kind. Each kind has its own fields; all of them travel with every save. */
export interface CallFlowRecord {
  [key: string]: unknown;
  id: number;
  name: string;
  /** In the draft. */
  active?: boolean;
  /** Where it is in use, in words. */
  usedBy?: string[] | null;
}

export interface TelephonyAudio extends CallFlowRecord {
  category?: string | null;
  /** Only then can it be heard or chosen. */
  processed?: boolean;
  durationSeconds?: number | null;
  sizeBytes?: number | null;
  createdAt?: string | null;
}

export interface CallFlowForm {
  [key: string]: unknown;
  id?: number;
  name: string;
  description: string;
  active: boolean;
  settings: CallFlowSettings;
  audioId: Id;
  nodes: IvrOption[];
  timeoutSeconds: number | string;
  maxRetries: number | string;
  timeoutDestination: Destination;
  invalidDestination: Destination;
  category: string;
  timezone: string;
  weeklySchedule: { day: number; intervals: TimeInterval[] }[];
  telephonyTimeConditionId: Id;
  date: string;
  recurrentYearly: boolean;
  playOrder: string;
  audioIds: number[];
  telephonyTrunkId: Id;
  didNumber: string;
  priority: number;
  destination: Destination;
}

const hangup: Destination = { type: "hangup" };

const defaults = (): CallFlowForm => ({
  name: "",
  description: "",
  audioId: "",
  timezone: "",
  telephonyTrunkId: "",
  telephonyTimeConditionId: "",
  didNumber: "",
  date: "",
  active: true,
  settings: { repeatMenu: true, closedDestination: hangup, intervals: [] },
  nodes: [],
  weeklySchedule: [],
  audioIds: [],
  timeoutSeconds: 8,
  maxRetries: 3,
  timeoutDestination: hangup,
  invalidDestination: hangup,
  destination: hangup,
  category: "custom",
  playOrder: "sequential",
  priority: 0,
  recurrentYearly: false,
});

/** What says nothing leaves the default. */
const filled = <T extends object>(standard: T, stored: object): T => ({
  ...standard,
  ...Object.fromEntries(Object.entries(stored).filter(([, value]) => value !== null && value !== undefined)),
});

/** A record as the form edits it; its own older fields go back unchanged. */
export function toCallFlowForm(record?: CallFlowRecord): CallFlowForm {
  const standard = defaults();
  if (!record) return standard;
  const stored = record as Partial<Record<string, unknown>> & { nodes?: IvrOption[] | null };
  const pair = (name: string): Destination => ({
    type: String(stored[`${name}Type`] || "hangup"),
    id: stored[`${name}Id`] as Id,
  });
  return {
    ...filled(standard, record),
    settings: filled(standard.settings, (stored.settings as object | null) ?? {}),
    destination: pair("destination"),
    timeoutDestination: pair("timeoutDestination"),
    invalidDestination: pair("invalidDestination"),
    date: String(stored.startDate ?? "").slice(0, 10),
    nodes: (stored.nodes ?? []).map((node) => ({
      ...node,
      destination: { type: node.actionType || "hangup", id: node.actionPayload?.id },
    })),
  };
}

export const destinationText = ({ type, id }: Partial<Destination>): string =>
  `${type || "hangup"}:${id ?? ""}`;

/** The id may hold further colons. */
export function destinationOf(text: string): Destination {
  const colon = text.indexOf(":");
  return { type: text.slice(0, colon), id: text.slice(colon + 1) };
}

export const destinationName = (destinations: CallDestination[], wanted: Destination): string =>
  destinations.find((one) => destinationText(one) === destinationText(wanted))?.name ?? wanted.type;

export const dtmfKeys = [..."1234567890*#"];
export const freeKey = (nodes: IvrOption[]): string =>
  dtmfKeys.find((key) => !nodes.some(({ digit }) => digit === key)) ?? "";

/** What tells apart the options of a menu, the days of a week, and the destinations to choose from. */
export const callFlowId = ({ digit, day, type, id }: Record<string, unknown>): unknown => {
  if (type !== undefined) return `${type}:${id ?? ""}`;
  return digit ?? (day === undefined ? id : `day ${day}`);
};

const says = ({ description, destination }: IvrOption) =>
  `${destinationText(destination)} ${description ?? ""}`;

/** The key of a new option that somebody else has given to another one since the form `began`. */
export function takenKey(began: IvrOption[], typed: IvrOption[], now: IvrOption[]): string | undefined {
  const find = (nodes: IvrOption[], key: string) => nodes.find(({ digit }) => digit === key);
  return typed.find((option) => {
    const theirs = find(began, option.digit) ? undefined : find(now, option.digit);
    return theirs && says(theirs) !== says(option);
  })?.digit;
}

export const mostIntervals = 12;

export const weekdayNames = [
  "Domingo",
  "Segunda-feira",
  "Terça-feira",
  "Quarta-feira",
  "Quinta-feira",
  "Sexta-feira",
  "Sábado",
];

export const audioCategoryLabels = {
  welcome: "Boas-vindas",
  menu: "Menu URA",
  closed: "Fora do horário",
  hold: "Espera",
  goodbye: "Encerramento",
  information: "Informativo",
  custom: "Outros",
};

export interface ConfigPublication {
  id: number;
  version: number;
  status?: string | null;
  result?: { error?: string | null } | null;
}

/** What stands over the drafts: what the engine has, and whether the last try failed. */
export function publicationText(publications: ConfigPublication[]): { failed: boolean; text: string } {
  const [latest] = publications;
  const applied = publications.find(({ status }) => status === "applied");
  const failed = latest?.status === "error";
  const failure = latest?.result?.error || "provisionamento não concluído";
  return {
    failed,
    text: [
      failed && `Falha na versão ${latest?.version}: ${failure}.`,
      applied ? `Versão ${applied.version} aplicada no motor.` : "Nenhuma versão deste módulo publicada.",
      "Alterações salvas permanecem em rascunho até a publicação.",
    ]
      .filter(Boolean)
      .join(" "),
  };
}
