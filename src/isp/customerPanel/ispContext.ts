import type { Contact } from "../../administration/contacts/contact";
import type { TicketAutomationMonitor } from "../../automation/monitor/automationMonitor";
import { asList } from "../../core/data/records";
import { api, body, repeatable, traceless } from "../../core/http/api";
import { backendKey, failureStatus, isNotFound } from "../../core/http/failure";
import { mayBeDone } from "../../core/http/lostAnswer";

interface ErpLinks {
  hubsoftUrl?: string | null;
  urlHubsoft?: string | null;
  externalUrl?: string | null;
  url?: string | null;
}

export interface IspCustomer extends ErpLinks {
  id?: string | number | null;
  name?: string | null;
  /** Masked with "*" for those who may not see it. */
  document?: string | null;
  email?: string | null;
  phonePrimary?: string | null;
}

export interface IspContract extends ErpLinks {
  id?: string | number | null;
  plan?: string | null;
  name?: string | null;
  login?: string | null;
  address?: string | null;
  status?: string | null;
  onuSignal?: string | null;
  lastConnection?: string | null;
  /** What it costs, under the name that the provider's system gives it. */
  value?: string | number | null;
  amount?: string | number | null;
  planValue?: string | number | null;
  price?: string | number | null;
}

interface IspInvoice {
  dueDate?: string | null;
  amount?: string | number | null;
  status?: string | number | null;
  daysPastDue?: number | string | null;
  hasPix?: boolean;
  hasPdf?: boolean;
  hasLink?: boolean;
}

/** An invoice as a sum counts it. */
export interface OpenInvoice {
  dueDate?: string | null;
  amount?: string | number | null;
  status?: string | null;
  daysPastDue?: number | null;
}

interface IspConnection {
  pppoeStatus?: string | null;
  onuSignal?: string | null;
  onlineDuration?: string | null;
  lastDisconnectAt?: string | null;
  disconnects7Days?: number | string | null;
  address?: string | null;
  serviceStatus?: string | null;
  planName?: string | null;
  canRestart?: boolean;
  openTickets?: number | string | null;
  lastAuthentication?: string | null;
  financialBlocked?: boolean;
}

/** What may be run for this customer; whatever is missing may not. */
export interface CustomerCapabilities {
  trustUnlock?: { canRequest?: boolean };
  billing?: {
    canSendPix?: boolean;
    canSendBoleto?: boolean;
    canSendInvoice?: boolean;
    canSendFiscalNote?: boolean;
  };
  network?: { canDiagnose?: boolean; canRestart?: boolean };
  support?: { canCreateTicket?: boolean };
}

/** The subscriber behind a conversation, as the provider's own system knows them. Texts are ready to be shown. */
export interface IspTicketContext {
  erpProvider?: string | null;
  identification?: { status?: string | null; error?: string | null };
  customer?: IspCustomer | null;
  contact?: Partial<Contact> | null;
  contract?: IspContract | null;
  service?: IspConnection | null;
  financial?: {
    latestOpenInvoice?: IspInvoice | null;
    openInvoices?: OpenInvoice[] | null;
    dueDay?: string | number | null;
  } | null;
  /** There when an agent linked the customer by hand. */
  manualIdentification?: { externalContractId?: string | number | null } | null;
  customerCapabilities?: CustomerCapabilities | null;
  errors?: { connection?: string | null } | null;
  history?: { count?: number | string | null } | null;
  observedAt?: string | null;
}

export interface ActionResult {
  sent?: boolean;
  ok?: boolean;
  reason?: string | null;
  protocol?: string | number | null;
}

export interface IdentificationCandidate {
  source?: string;
  contactId?: number | null;
  customer?: IspCustomer | null;
  externalCustomerId?: string | number | null;
  name?: string | null;
  document?: string | null;
  number?: string | null;
  contract?: IspContract | null;
  integration?: string | null;
  /** A source that failed; no candidate. */
  error?: string | null;
}

export type SearchSource = "all" | "local" | "hubsoft";

export interface ClientProfileForm {
  name: string;
  document: string;
  email: string;
  observation: string;
  tags: string;
}

export interface TrustUnlockAnswer {
  status?: string;
  attemptId?: string | number;
  targetLabel?: string | null;
  expectedDays?: number | null;
  releaseDays?: number | null;
  expiresAt?: string | null;
  lastReleaseDate?: string | null;
  connectionStatus?: string | null;
}

/** The provider's system may take long; the conversation doesn't wait for it. */
const timeout = 15_000;
const address = (ticketId: number, rest: string) => `/isp-automation/tickets/${ticketId}/${rest}`;

export interface CustomerReading {
  context: IspTicketContext;
  /** Null where there is none for this agent; undefined when it could not be read. */
  monitor: TicketAutomationMonitor | null | undefined;
}

/** The customer alone. */
export const readContext = (ticketId: number, config: { timeout: number; signal?: AbortSignal }) =>
  api.get<IspTicketContext>(address(ticketId, "context"), { ...config, __skipToast: true }).then(body);

/** Without its monitor a conversation still shows its customer. */
export async function readCustomer(ticketId: number): Promise<CustomerReading> {
  const quiet = { timeout, __skipToast: true };
  const [context, monitor] = await Promise.all([
    readContext(ticketId, quiet),
    api
      .get<TicketAutomationMonitor>(address(ticketId, "monitor"), quiet)
      .then(({ data }) => data && { ...data, events: asList(data.events) })
      .catch((failure) => (failureStatus(failure) === 403 || isNotFound(failure) ? null : undefined)),
  ]);
  return { context: context ?? {}, monitor };
}

/** What to say when a payment needs the holder's document first; undefined for any other failure. */
export const unconfirmedText = (failure: unknown): string | undefined =>
  backendKey(failure) === "document_required"
    ? "Não foi possível confirmar o cliente no ERP. Revise o vínculo antes de enviar a fatura."
    : undefined;

/** The paths of the actions; two of them live beside the others. */
const actionPaths = {
  pix: "send-invoice-pix",
  invoice: "send-invoice-pdf",
  fiscalNote: "send-fiscal-note",
  restart: "restart-connection",
  supportTicket: "create-support-ticket",
  diagnose: "diagnose-connection",
} as const;

export type TicketActionName = keyof typeof actionPaths;

export function runAction(ticketId: number, name: TicketActionName, sent: object): Promise<ActionResult> {
  const path = address(ticketId, actionPaths[name]);
  return name === "diagnose"
    ? api.post<ActionResult>(`/api/v1${path}`, sent, traceless).then(body)
    : api.post<ActionResult>(path, sent).then(body);
}

export const askTrustUnlock = (
  ticketId: number,
  step: "prepare" | "confirm" | "cancel",
  attemptId: TrustUnlockAnswer["attemptId"],
): Promise<TrustUnlockAnswer> =>
  api
    .post<TrustUnlockAnswer | null>(
      `/api/v1${address(ticketId, "trust-unlock")}`,
      { action: step, attemptId, confirmed: step === "confirm" },
      // The attempt is known by its id.
      step === "prepare" ? traceless : repeatable,
    )
    .then(
      // An empty answer confirms nothing, and has to be told as well.
      ({ data }) => data || {},
      (failure) => {
        if (step === "confirm" && mayBeDone(failure)) return { status: "UNKNOWN" };
        throw failure;
      },
    );

interface Found {
  local?: IdentificationCandidate[] | null;
  hubsoft?: IdentificationCandidate[] | null;
}

export async function searchCustomers(ticketId: number, query: string, source: SearchSource) {
  const params = { query, source };
  const answer = await api
    .get<Found & { data?: Found }>(address(ticketId, "client-identification/search"), { params })
    .then(body);
  const { local, hubsoft } = answer.data ?? answer;
  const all = [...asList(local), ...asList(hubsoft)];
  return {
    candidates: all.filter(({ error }) => !error),
    failures: all.flatMap(({ error }) => error || []),
  };
}

/** Links somebody by hand. A candidate without the provider's own record brings what the search knows. */
export function linkCustomer(ticketId: number, candidate: IdentificationCandidate) {
  const { source, contactId, externalCustomerId: id, name, document, number, contract } = candidate;
  const customer = candidate.customer ?? {
    id,
    name,
    document,
    phonePrimary: number,
    contracts: contract ? [contract] : [],
  };
  const sent = { source, contactId, customer, contract: contract ?? null };
  return api.post(address(ticketId, "client-identification/link"), sent, repeatable);
}

export const unlinkCustomer = (ticketId: number) =>
  api.delete(address(ticketId, "client-identification/link"));

export const saveClientProfile = (ticketId: number, profile: ClientProfileForm & { number: string }) =>
  api.post(address(ticketId, "client-profile"), profile, repeatable);
