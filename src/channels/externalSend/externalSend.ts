import { asList, recordIn } from "../../core/data/records";
import { figureOf } from "../../core/format/numbers";
import { api, body } from "../../core/http/api";
import { asFailure, failureStatus } from "../../core/http/failure";

/** A key with which another system sends messages on the company's behalf. */
export interface ExternalSendKey {
  id: number;
  name: string;
  description?: string | null;
  /** The only part of the token that is ever listed. */
  tokenPrefix?: string;
  active: boolean;
  allowText: boolean;
  allowMedia: boolean;
  allowTemplates: boolean;
  allowStatus: boolean;
  allowSms: boolean;
  allowAllWhatsapps: boolean;
  whatsapps?: { whatsappId: number; name: string; status: string }[];
  whatsappIds?: number[];
  rateLimitPerMinute: number;
  allowedIps?: string[] | null;
  expiresAt?: string | null;
  lastUsedAt?: string | null;
}

/** A key as it is typed: addresses one a line, the limit as text. */
export interface ExternalSendKeyForm {
  name: string;
  description: string;
  active: boolean;
  allowText: boolean;
  allowMedia: boolean;
  allowTemplates: boolean;
  allowStatus: boolean;
  allowSms: boolean;
  allowAllWhatsapps: boolean;
  whatsappIds: number[];
  rateLimitPerMinute: string;
  allowedIps: string;
  expiresAt: string;
}

const externalSendKeyDefaults: ExternalSendKeyForm = {
  name: "",
  description: "",
  active: true,
  allowText: true,
  allowMedia: false,
  allowTemplates: false,
  allowStatus: true,
  allowSms: false,
  allowAllWhatsapps: false,
  whatsappIds: [],
  rateLimitPerMinute: "30",
  allowedIps: "",
  expiresAt: "",
};

export function keyForm(key: ExternalSendKey | undefined): ExternalSendKeyForm {
  if (!key) return externalSendKeyDefaults;
  const listed = key.whatsapps?.map(({ whatsappId }) => whatsappId);
  return {
    ...externalSendKeyDefaults,
    ...key,
    description: key.description ?? "",
    whatsappIds: (key.whatsappIds ?? listed ?? []).map(Number),
    rateLimitPerMinute: String(key.rateLimitPerMinute ?? 30),
    allowedIps: [key.allowedIps ?? []].flat().join("\n"),
    // Nobody edits the end of a key here, so it goes back as it came.
    expiresAt: key.expiresAt ?? "",
  };
}

/** Only an emptied field stands for the usual limit: 0 is one too. */
export const typedRate = (text: string): number => (text.trim() ? Number(text) : 30);

/** An edited key as the table shows it until it is read again. */
export function editedKey(
  key: ExternalSendKey,
  { name, description, active, allowAllWhatsapps, whatsappIds, rateLimitPerMinute }: ExternalSendKeyForm,
  connections: SendConnection[] | undefined,
): ExternalSendKey {
  const chosen = connections?.filter(({ id }) => whatsappIds.includes(id));
  return {
    ...key,
    ...{ name, description, active, allowAllWhatsapps },
    rateLimitPerMinute: typedRate(rateLimitPerMinute),
    ...(chosen && { whatsapps: chosen.map(({ id, ...one }) => ({ whatsappId: id, ...one })) }),
  };
}

export interface ExternalSendLog {
  id: number;
  createdAt: string;
  protocol?: string | null;
  key?: { name: string } | null;
  destinationPhone?: string | null;
  whatsapp?: { name: string } | null;
  status?: string | null;
  attempts?: { providerMessageId?: string | null; destinationJid?: string | null }[] | null;
  error?: string | null;
}

export const lastSendAttempt = ({ attempts }: Pick<ExternalSendLog, "attempts">) => attempts?.at(-1) ?? {};

/** Each status with its name in the filter and in the table. */
export const sendStatuses: Record<string, { filter: string; shown: string; success: boolean }> = {
  sent: { filter: "Aceito", shown: "Aceito", success: true },
  delivered: { filter: "Entregue", shown: "Entregue", success: true },
  read: { filter: "Lido", shown: "Lido", success: true },
  success: { filter: "Sucesso legado", shown: "Enviado", success: true },
  error: { filter: "Erro", shown: "Erro", success: false },
  pending: { filter: "Pendente", shown: "Pendente", success: false },
};

const known = (status: string | null | undefined) => {
  const key = status?.toLowerCase() ?? "";
  return Object.hasOwn(sendStatuses, key) ? sendStatuses[key] : undefined;
};

export const isSuccessfulSendStatus = (status: string | null | undefined) => known(status)?.success ?? false;
export const sendStatusLabel = (status: string | null | undefined) => known(status)?.shown ?? (status || "-");

export interface ExternalSendDashboard {
  cards?: {
    totalKeys?: number;
    activeKeys?: number;
    totalMessages?: number;
    successMessages?: number;
    errorMessages?: number;
  };
  byConnection?: { name: string; status: string; total?: number }[];
}

/** How many messages of each connection went well and how many didn't, in the order in which they come. */
export function connectionFigures(rows: ExternalSendDashboard["byConnection"] = []) {
  const groups = new Map<string, { label: string; success: number; error: number }>();
  for (const { name, status, total = 0 } of rows) {
    const group = groups.get(name) ?? { label: name, success: 0, error: 0 };
    group[isSuccessfulSendStatus(status) ? "success" : "error"] += total;
    groups.set(name, group);
  }
  return [...groups.values()];
}

export interface LogFilter {
  status: string;
  keyId: string;
  phone: string;
}

export interface SendConnection {
  id: number;
  name: string;
  status: string;
}

const path = "/external-send";

/** A refusal is no toast: the page says in its place who may see the keys. */
const read = <T>(what: string, signal: AbortSignal, params: object = {}): Promise<T> =>
  api.get<T>(`${path}/${what}`, { signal, params }).then(body, (failure) => {
    throw failureStatus(failure) === 403 ? Object.assign(asFailure(failure), { __skipToast: true }) : failure;
  });

/** Data bases write sums as texts, which would be strung together instead of added. */
const summed = (sum: unknown) => figureOf(sum) ?? 0;

export function dashboardOf(answer: ExternalSendDashboard | null): ExternalSendDashboard {
  const cards = Object.entries(answer?.cards ?? {}).map(([name, sum]) => [name, summed(sum)]);
  return {
    cards: Object.fromEntries(cards),
    byConnection: asList(answer?.byConnection).map((row) => ({ ...row, total: summed(row.total) })),
  };
}

export const readDashboard = (signal: AbortSignal) =>
  read<ExternalSendDashboard | null>("dashboard", signal).then(dashboardOf);
export const listKeys = (signal: AbortSignal) => read<ExternalSendKey[]>("keys", signal).then(asList);
export const readKey = (id: number, signal: AbortSignal) => recordIn(listKeys(signal), id);
export const listSendConnections = (signal: AbortSignal) =>
  read<SendConnection[]>("whatsapps", signal).then((answer) =>
    asList(answer).map((connection) => ({ ...connection, id: Number(connection.id) })),
  );
export const listLogs = (filter: LogFilter, signal: AbortSignal) =>
  read<ExternalSendLog[]>("logs", signal, { whatsappId: "", startDate: "", endDate: "", ...filter }).then(
    asList,
  );

export function saveKey(id: number | undefined, form: ExternalSendKeyForm): Promise<{ token?: string }> {
  const key = { ...form, rateLimitPerMinute: typedRate(form.rateLimitPerMinute) };
  return (id ? api.put(`${path}/keys/${id}`, key) : api.post(`${path}/keys`, key)).then(body);
}

export const regenerateToken = (id: number) =>
  api.post<{ token: string }>(`${path}/keys/${id}/regenerate`).then(body);

export const removeKey = (id: number) => api.delete(`${path}/keys/${id}`);
