/*
 * Brings WhatsApp connections, official channels and web widgets into one list type, so a page can
 * filter, search and draw them alike. Each item keeps its raw record beside a shared name, status
 * and search text, and its channel field tells which type the record has. connectionItems builds
 * the list, shownItems narrows it, and connectionItemDetails goes back to the raw record for the
 * lines of a card. All are pure functions of their arguments.
 */
import { sameId } from "../../core/data/records";
import { normalizeSearchText } from "../../core/format/searchText";
import {
  type CardStatus,
  officialChannelCardStatus,
  sessionCardStatus,
  widgetCardStatus,
} from "./cardStatus";
import type { ChannelType } from "./channelCatalogue";
import { formatConnectionDate, formatConnectionNumber, shownName } from "./connectionFormats";
import { connectionProviderLabel } from "./connectionProvider";
import type { OfficialChannel } from "./officialChannel";
import type { WebchatWidget } from "./webchatWidget";
import type { Whatsapp } from "./whatsapp";

interface Common {
  /** Tells it apart from the records of the other kinds. */
  key: string;
  name: string;
  /**
   * Already translated from the record's own wording, so cards of different kinds can be compared
   * by it.
   */
  status: CardStatus;
  /** Where a search looks. */
  text: string;
}

/** Anything over which customers reach the company. */
export type ConnectionListItem = Common &
  (
    | { channel: "whatsapp"; raw: Whatsapp }
    | { channel: OfficialChannel["channelType"]; raw: OfficialChannel }
    | { channel: "webchat"; raw: WebchatWidget }
  );

/**
 * The space keeps the end of one part from running into the start of the next, which would give
 * false matches.
 */
const joined = (...parts: (string | null | undefined)[]) => parts.map((part) => part ?? "").join(" ");

/**
 * The number goes into the text both as stored and as formatted, so "11955550000" and "(11) 95555"
 * both find 5511955550000.
 */
const ofConnection = (raw: Whatsapp): ConnectionListItem => ({
  key: `w${raw.id}`,
  channel: "whatsapp",
  raw,
  name: shownName(raw.name),
  status: sessionCardStatus(raw.status),
  text: joined(
    raw.name,
    raw.number,
    formatConnectionNumber(raw.number),
    connectionProviderLabel(raw.provider),
  ),
});

/**
 * The ids of an account or page are searchable too, as they may be all that somebody has at hand.
 */
const ofChannel = (raw: OfficialChannel): ConnectionListItem => ({
  key: `o${raw.id}`,
  channel: raw.channelType,
  raw,
  name: shownName(raw.name),
  status: officialChannelCardStatus(raw),
  text: joined(raw.name, raw.botUsername, raw.pageId, raw.instagramAccountId),
});

const ofWidget = (raw: WebchatWidget): ConnectionListItem => ({
  key: `c${raw.id}`,
  channel: "webchat",
  raw,
  name: shownName(raw.name),
  status: widgetCardStatus(raw),
  text: joined(raw.name, raw.authorizedDomain),
});

/**
 * The order is fixed by kind, and within a kind it stays as given. Channels and widgets may be
 * left out.
 */
export const connectionItems = (
  connections: Whatsapp[],
  channels: OfficialChannel[] = [],
  widgets: WebchatWidget[] = [],
): ConnectionListItem[] => [
  ...connections.map(ofConnection),
  ...channels.map(ofChannel),
  ...widgets.map(ofWidget),
];

export type ChannelFilter = "todos" | ChannelType;

export function shownItems(items: ConnectionListItem[], filter: ChannelFilter, search: string) {
  // An empty search becomes "", which every text includes, so only the channel filter counts then.
  // Both sides are normalised the same way, or accents and capitals would keep matches apart.
  const wanted = normalizeSearchText(search.trim());
  return items.filter(
    ({ channel, text }) =>
      (filter === "todos" || filter === channel) && normalizeSearchText(text).includes(wanted),
  );
}

/** Who answers for whom, when an official connection and a paired one share the work. */
export function hybridConnectionLine(connection: Whatsapp, all: Whatsapp[]): string | undefined {
  // Only the official side stores the link, so having one means that this connection sends through
  // another.
  if (connection.hybridOutboundWhatsappId) {
    const outbound = all.find(({ id }) => sameId(id, connection.hybridOutboundWhatsappId));
    // A partner that isn't found gets no remark, since its state isn't known. One named "Envio"
    // with status QRCODE gives "Híbrido: envia por Envio (desconectada)".
    const offline = outbound && outbound.status !== "CONNECTED" ? " (desconectada)" : "";
    return `Híbrido: envia por ${outbound?.name?.trim() || "conexão QR"}${offline}`;
  }
  // With no link of its own, the connection may still be the target of one, so the list is
  // searched the other way round.
  const anchor = all.find(({ hybridOutboundWhatsappId }) => sameId(hybridOutboundWhatsappId, connection.id));
  // Without an anchor this gives undefined, and the card has no subtitle.
  return anchor && `Só envio do modo híbrido de ${shownName(anchor.name)}`;
}

export interface ConnectionDetails {
  identity: string;
  subtitle?: string;
  error?: string | null;
  isDefault?: boolean;
  meta: [label: string, value: string][];
}

function telegramAccount({ settings }: OfficialChannel): string | undefined {
  const account = settings?.telegramBusiness;
  if (!account) return undefined;
  // Only an explicit false counts as disconnected; a missing flag leaves the account as connected.
  // The same holds for canReply below.
  if (account.enabled === false) return "Conta Business desconectada";
  const name = account.username ? `@${account.username}` : account.name || "conectada";
  return `Conta Business: ${name}${account.canReply === false ? " (sem permissão para responder)" : ""}`;
}

/**
 * Keyed by channel type like the subtitles below, so a new official type needs an entry in both
 * before the lookups compile.
 */
const identities = {
  telegram: ({ botUsername }: OfficialChannel) =>
    botUsername ? `@${botUsername}` : "Bot sem usuário validado",
  instagram: ({ instagramAccountId }: OfficialChannel) =>
    instagramAccountId ? `Conta ${instagramAccountId}` : "Conta profissional",
  facebook: ({ pageId }: OfficialChannel) => (pageId ? `Página ${pageId}` : "Página do Facebook"),
};

const subtitles = {
  telegram: telegramAccount,
  instagram: () => "Conta profissional",
  facebook: () => "Página do Facebook",
};

/** What a card says of its channel, beside its name and state. */
export function connectionItemDetails(item: ConnectionListItem, connections: Whatsapp[]): ConnectionDetails {
  // This check and the one for webchat narrow the union, which leaves an official channel for the
  // code after them.
  if (item.channel === "whatsapp") {
    const { number, isDefault, provider, updatedAt } = item.raw;
    return {
      identity: formatConnectionNumber(number) || "Número ainda não conectado",
      isDefault,
      subtitle: hybridConnectionLine(item.raw, connections),
      meta: [
        ["Provedor", connectionProviderLabel(provider)],
        ["Última atividade", formatConnectionDate(updatedAt)],
      ],
    };
  }
  if (item.channel === "webchat") {
    const { authorizedDomain, position } = item.raw;
    // Without a domain the widget isn't limited to certain sites, and both lines say so instead of
    // staying empty.
    return {
      identity: authorizedDomain || "Qualquer site",
      subtitle: authorizedDomain ? "Domínios autorizados" : "Sem restrição de domínio",
      meta: [
        ["Link direto", item.status === "published" ? "✓ Ativo" : "Inativo"],
        ["Botão no site", position === "left" ? "Esquerda" : "Direita"],
      ],
    };
  }
  const { lastError, webhookUrl, lastSyncAt } = item.raw;
  // lastError is passed on whatever the status is, so a channel that is online can still show its
  // latest error.
  return {
    identity: identities[item.channel](item.raw),
    subtitle: subtitles[item.channel](item.raw),
    error: lastError,
    meta: [
      ["Webhook", webhookUrl ? "✓ Configurado" : "Não configurado"],
      ["Último evento", formatConnectionDate(lastSyncAt)],
    ],
  };
}
