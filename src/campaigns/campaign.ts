import type { Tone } from "../core/kit/show/toneColors";

/** The stored state of a campaign. */
export type CampaignStatus = "INATIVA" | "PROGRAMADA" | "EM_ANDAMENTO" | "CANCELADA" | "FINALIZADA";

type Numbered<Name extends string> = { [key in `${Name}${1 | 2 | 3 | 4 | 5}`]?: string | null };

/** The whole record. The campaign centre writes `message1` alone; the classic screens know all five. */
export interface Campaign extends Numbered<"message">, Numbered<"confirmationMessage"> {
  id: number;
  name: string;
  /** Contacts are asked to confirm. */
  confirmation?: boolean;
  status: CampaignStatus;
  scheduledAt: string | null;
  completedAt?: string | null;
  whatsappId: number | null;
  whatsapp?: { name: string } | null;
  contactListId: number | null;
  contactList?: { name: string; contacts?: { isWhatsappValid: boolean }[] } | null;
  /** "Nenhuma" is what the classic dialog calls no tag. */
  tagListId?: number | "Nenhuma" | null;
  /** Its files are sent along. */
  fileListId?: number | null;
  companyId?: number;
  mediaPath?: string | null;
  mediaName?: string | null;
  /** One for each contact. */
  shipping?: { deliveredAt: string | null; confirmationRequestedAt: string | null }[] | null;
  createdAt?: string;
}

const statusLabels: Record<CampaignStatus, string> = {
  INATIVA: "Inativa",
  PROGRAMADA: "Programada",
  EM_ANDAMENTO: "Em Andamento",
  CANCELADA: "Cancelada",
  FINALIZADA: "Finalizada",
};

export const campaignStatusLabel = (status: string): string =>
  statusLabels[status as CampaignStatus] ?? status;

/** How a campaign stands. The back end says so; it can't be told from the stored status. */
export type CampaignView =
  "draft" | "scheduled" | "sending" | "paused" | "completed" | "partial" | "failed" | "cancelled";

const campaignViewLabels: Record<CampaignView, { label: string; tone: Tone }> = {
  draft: { label: "Rascunho", tone: "neutral" },
  scheduled: { label: "Agendada", tone: "info" },
  sending: { label: "Enviando", tone: "primary" },
  paused: { label: "Pausada", tone: "warning" },
  completed: { label: "Concluída", tone: "success" },
  partial: { label: "Concluída parcialmente", tone: "warning" },
  failed: { label: "Falhou", tone: "danger" },
  cancelled: { label: "Cancelada", tone: "danger" },
};

/** A view that this client doesn't know yet is shown by its own word. */
export const campaignViewLook = (view: string): { label: string; tone: Tone } =>
  campaignViewLabels[view as CampaignView] ?? { label: view, tone: "neutral" };

export const hasEnded = (view: string): boolean =>
  ["completed", "partial", "failed", "cancelled"].includes(view);

/** A campaign in the list of the campaign centre. */
export interface CampaignCenterRow {
  id: number;
  name: string;
  view: CampaignView;
  status: CampaignStatus;
  whatsappId: number | null;
  whatsappName: string | null;
  contactListId: number | null;
  listName: string | null;
  message1: string | null;
  mediaName: string | null;
  scheduledAt: string | null;
  createdAt: string;
  /** How many contacts it goes to. */
  audience: number;
  sent: number;
  failed: number;
  replied: number;
  replyRate: number | null;
  /** In per cent. */
  progress: number;
  createdByName?: string | null;
}

export type CampaignFilter = "" | "draft" | "scheduled" | "sending" | "done" | "cancelled";
export type CampaignSort = "recent" | "oldest" | "name" | "audience" | "reply" | "schedule";

export type CampaignActivityType =
  "started" | "completed" | "scheduled" | "list_created" | "paused" | "resumed" | "cancelled" | "deleted";

export interface CampaignActivity {
  id: number;
  type: CampaignActivityType;
  title: string;
  detail: string;
  userName?: string | null;
  createdAt: string;
}

/** What the campaign centre says of a period. */
export interface CampaignOverview {
  cards: {
    total: number;
    draft: number;
    scheduled: number;
    sentTodayCampaigns: number;
    sentTodayMessages: number;
    lists: number;
    listContacts: number;
  };
  /** How many campaigns each filter finds. */
  filters?: Record<Exclude<CampaignFilter, ""> | "all", number> | null;
  performance: {
    sent: number;
    /** In the period before, for comparison. */
    previousSent: number;
    replied: number;
    replyRate: number | null;
    failed: number;
    series?: { day: string; sent: number; replied: number }[] | null;
  };
  recent: CampaignActivity[];
}

/** A contact list with its numbers; a campaign of the centre goes to those that WhatsApp has confirmed. */
export interface ContactListSummary {
  id: number;
  name: string;
  total: number;
  valid: number;
}

/** What a realtime event says of a campaign. */
type CampaignEvent = { action: "create" | "update"; record: Campaign } | { action: "delete"; id: number };

declare module "../core/realtime/realtimeEvents" {
  interface RealtimeEvents {
    campaign: CampaignEvent;
  }
}
