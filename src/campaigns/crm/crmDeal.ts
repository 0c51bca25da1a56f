import { numericId } from "../../core/data/records";
import { toDateTimeInputValue } from "../../core/format/dates";

export type StageKind = "open" | "won" | "lost";

export interface CrmStage {
  id: number;
  name: string;
  kind?: StageKind | null;
  color?: string | null;
}

export interface CrmPipeline {
  id: number;
  name: string;
  /** In the order of the board's columns. */
  stages?: CrmStage[] | null;
}

/** Where a deal comes from, told by the back end that made it. */
interface DealMeta {
  kind?: string | null;
  amount?: number | null;
  daysOverdue?: number | null;
  contractId?: string | number | null;
  titles?: number | null;
  osNumber?: string | number | null;
  reason?: string | null;
  technician?: string | null;
  leadFrom?: string | null;
  campaignName?: string | null;
  origin?: string | null;
  migratedFrom?: string | null;
  tagName?: string | null;
}

/** A commercial opportunity with a customer. */
export interface CrmDeal {
  id: number;
  title?: string | null;
  contactName?: string | null;
  phone?: string | null;
  email?: string | null;
  contactId?: number | null;
  erpCustomerId?: string | null;
  erpContractId?: string | null;
  erpProvider?: string | null;
  product?: string | null;
  value?: number | string | null;
  source?: string | null;
  ownerId?: number | null;
  ownerName?: string | null;
  stageId?: number | null;
  stageName?: string | null;
  status?: string | null;
  /** A day. */
  expectedCloseDate?: string | null;
  /** A moment. */
  nextActionAt?: string | null;
  nextActionNote?: string | null;
  notes?: string | null;
  lostReason?: string | null;
  originType?: string | null;
  meta?: DealMeta | null;
  stageChangedAt?: string | null;
  updatedAt?: string | null;
  createdAt?: string | null;
}

export interface CrmActivity {
  id: number;
  type?: string | null;
  description?: string | null;
  dueAt?: string | null;
  doneAt?: string | null;
  userName?: string | null;
  createdAt?: string | null;
}

export const dealSourceLabels: Record<string, string> = {
  manual: "Manual",
  whatsapp: "WhatsApp",
  ligacao: "Ligação",
  site: "Site",
  indicacao: "Indicação",
  facebook: "Facebook",
  instagram: "Instagram",
  campanha: "Campanha",
  pos_atendimento: "Pós-atendimento",
  cobranca: "Cobrança",
  erp: "ERP",
  outro: "Outro",
};

export const sourceLabel = (source: string | null | undefined): string =>
  dealSourceLabels[source ?? ""] ?? source ?? "—";

export const dealStatusBadges: Record<string, { tone: string; text: string } | undefined> = {
  open: { tone: "primary", text: "Em andamento" },
  won: { tone: "success", text: "Ganho" },
  lost: { tone: "danger", text: "Perdido" },
};

export const dealOriginBadges: Record<string, { tone: string; text: string } | undefined> = {
  COLLECTION: { tone: "danger", text: "Cobrança" },
  SERVICE_ORDER: { tone: "info", text: "OS" },
};

const activityTypeLabels: Record<string, string | undefined> = {
  note: "Nota",
  task: "Tarefa",
  call: "Ligação",
  whatsapp: "WhatsApp",
  meeting: "Reunião",
  stage: "Etapa",
  won: "Ganho",
  lost: "Perdido",
  created: "Criado",
  system: "Automático",
};

export const activityLabel = (type: string | null | undefined): string =>
  activityTypeLabels[type ?? ""] ?? "Registro";

/** What a deal is worth; whatever is no number counts as nothing. */
export const amountOf = ({ value }: Pick<CrmDeal, "value">): number => Number(value) || 0;

const day = 86_400_000;

interface Temperature {
  label: "Frio" | "Morno" | "Quente";
  tone: string;
}

/** How lively a deal in progress is: by its time in the stage and by what comes next. */
export function leadTemperature(deal: CrmDeal, now = Date.now()): Temperature | null {
  if (deal.status !== "open") return null;
  const since = deal.stageChangedAt || deal.updatedAt || deal.createdAt;
  const age = since ? (now - Date.parse(since)) / day : 0;
  const next = deal.nextActionAt ? Date.parse(deal.nextActionAt) : null;
  if (age > 10 || (next !== null && next < now)) return { label: "Frio", tone: "#2563eb" };
  if (age <= 3 && (amountOf(deal) > 0 || next !== null)) return { label: "Quente", tone: "danger" };
  return { label: "Morno", tone: "warning" };
}

/** The moment that a date-and-time field shows, for the back end. */
export const momentOf = (local: string): string => (local ? new Date(local).toISOString() : "");

export const isPast = (moment: string | null | undefined, now = Date.now()): boolean =>
  Boolean(moment) && Date.parse(moment ?? "") < now;

/** What the dialog edits. */
export interface DealValues {
  title: string;
  contactName: string;
  phone: string;
  email: string;
  contactId: number | null;
  erpCustomerId: string;
  erpContractId: string;
  erpProvider: string;
  product: string;
  value: number | null;
  source: string;
  ownerId: number | null;
  stageId: number | null;
  expectedCloseDate: string;
  nextActionAt: string;
  nextActionNote: string;
  notes: string;
}

export function dealValues(deal: Partial<CrmDeal>, pipeline: CrmPipeline | undefined): DealValues {
  const first = pipeline?.stages?.find(({ kind }) => kind === "open");
  return {
    title: deal.title ?? "",
    contactName: deal.contactName ?? "",
    // Numbers of the ERP and of telephones may come as such, ids as texts.
    phone: String(deal.phone ?? ""),
    email: deal.email ?? "",
    contactId: numericId(deal.contactId) ?? null,
    erpCustomerId: String(deal.erpCustomerId ?? ""),
    erpContractId: String(deal.erpContractId ?? ""),
    erpProvider: deal.erpProvider ?? "",
    product: deal.product ?? "",
    value: amountOf({ value: deal.value ?? null }) || null,
    source: deal.source || "manual",
    ownerId: numericId(deal.ownerId) ?? null,
    stageId: numericId(deal.stageId) ?? first?.id ?? null,
    expectedCloseDate: deal.expectedCloseDate?.slice(0, 10) ?? "",
    nextActionAt: toDateTimeInputValue(deal.nextActionAt),
    nextActionNote: deal.nextActionNote ?? "",
    notes: deal.notes ?? "",
  };
}

/** The deal as the back end takes it. An edit sends every field that was read, with what was changed. */
export const dealPayload = (values: DealValues, deal: Partial<CrmDeal> = {}) => ({
  ...deal,
  ...values,
  value: values.value ?? 0,
  nextActionAt: momentOf(values.nextActionAt),
});

/** What a card carries while it is dragged. Files and texts from elsewhere are no deals. */
export const draggedDeal = "application/x-crm-deal";
