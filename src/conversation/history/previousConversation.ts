import { formatDateTime } from "../../core/format/dates";
import { api, body } from "../../core/http/api";

export interface PreviousConversation {
  /** Shown as its protocol. */
  id: number;
  status?: string | null;
  createdAt?: string | null;
  channelType?: string | null;
  queue?: { name?: string | null } | null;
  user?: { name?: string | null } | null;
  /** The last message. */
  summary?: string | null;
}

export interface PreviousConversationList {
  /** How many of them the user may see. */
  count: number;
  items: PreviousConversation[];
  hasMore: boolean;
  options?: { channels?: string[]; operators?: { id: number; name: string }[] };
}

export interface PreviousConversationFilters {
  q: string;
  /** Days such as "2024-05-31". */
  from: string;
  to: string;
  channel: string;
  operatorId: string;
}

export const previousConversationFilters: PreviousConversationFilters = {
  q: "",
  from: "",
  to: "",
  channel: "",
  operatorId: "",
};

export const previousChannelLabels: Readonly<Record<string, string | undefined>> = {
  whatsapp: "WhatsApp",
  email: "E-mail",
  instagram: "Instagram",
  facebook: "Facebook",
  webchat: "Webchat",
};

export const previousChannelLabel = (channel: string | null | undefined) =>
  channel ? (previousChannelLabels[channel] ?? channel) : "Canal não informado";

const statusLabels: Readonly<Record<string, string | undefined>> = {
  open: "Em atendimento",
  pending: "Aguardando",
  closed: "Finalizado",
};

export const previousStatusLabel = (status: string | null | undefined) =>
  status ? (statusLabels[status] ?? status) : "Não informado";

/** In the reader's own time zone. */
export const formatPreviousDate = (at: string | null | undefined) => formatDateTime(at, "Data não informada");

/** The moment at which a day begins here, or the one so many days later. */
function startOfDay(day: string, later = 0): string {
  const [year = 0, month = 1, date = 1] = day.split("-").map(Number);
  const start = new Date(year, month - 1, date + later);
  return day && !Number.isNaN(start.getTime()) ? start.toISOString() : "";
}

/** The filters as the back end reads them: the last day counts as a whole. */
export const previousConversationsQuery = (filters: PreviousConversationFilters, page: number) => ({
  ...filters,
  from: startOfDay(filters.from),
  to: startOfDay(filters.to, 1),
  page,
});

export const loadPreviousConversations = (
  ticketId: number,
  query: ReturnType<typeof previousConversationsQuery>,
  signal: AbortSignal,
) =>
  api
    .get<PreviousConversationList>(`/api/v1/tickets/${ticketId}/history`, { params: query, signal })
    .then(body);
