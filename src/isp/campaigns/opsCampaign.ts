export type OpsCampaignType = "collection" | "post_service";

/** Whom a campaign reaches: titles by id, what the filters of a page find, stages, or everybody when it is empty. */
export type CampaignAudienceFilter =
  { titleIds: number[] } | { stages: string[] } | Record<string, string | string[] | number[]>;

/** The titles that somebody chose, what the filters find, or the whole portfolio. */
export type CampaignAudienceScope = "selected" | "filter" | "all";

export type OpsCampaignDistribution = "fixed" | "round_robin" | "best_available";

export type OpsCampaignStats = Record<string, number | null | undefined>;

/** A campaign of the collections or of the follow-ups. The back end moves it; people give it its commands. */
export interface OpsCampaign {
  id: number;
  type?: OpsCampaignType;
  channel?: string | null;
  name?: string | null;
  status?: string | null;
  stats?: OpsCampaignStats | null;
  whatsappIds?: number[] | null;
  distribution?: string | null;
  ratePerMinute?: number | null;
  intervalMinSeconds?: number | null;
  intervalMaxSeconds?: number | null;
  windowStart?: string | null;
  windowEnd?: string | null;
  /** With any, at most three messages go out, all of them to these numbers. */
  testNumbers?: string[] | null;
  createdAt?: string | null;
  startedAt?: string | null;
  createdByName?: string | null;
}

export type OpsCampaignAction = "approve" | "start" | "pause" | "resume" | "cancel";

/** Where a command leads. */
export const statusAfter: Record<OpsCampaignAction, string> = {
  approve: "approved",
  start: "running",
  pause: "paused",
  resume: "running",
  cancel: "cancelled",
};

interface Command {
  action: OpsCampaignAction;
  label: string;
  tone: "primary" | "success" | "warning" | "default";
}

interface StatusLook {
  label: string;
  tone: string;
}

const opsCampaignStatuses: Record<string, StatusLook | undefined> = {
  draft: { label: "Rascunho", tone: "neutral" },
  approved: { label: "Aprovada", tone: "info" },
  running: { label: "Executando", tone: "success" },
  paused: { label: "Pausada", tone: "warning" },
  finished: { label: "Concluída", tone: "primary" },
  cancelled: { label: "Encerrada", tone: "neutral" },
};

const activeOpsCampaignStatuses = ["draft", "approved", "running", "paused"];

const discard: Command = { action: "cancel", label: "Descartar", tone: "default" };
const end: Command = { action: "cancel", label: "Encerrar", tone: "default" };

/** The commands that a campaign takes, by its status. */
const opsCampaignActions: Record<string, Command[] | undefined> = {
  draft: [{ action: "approve", label: "Aprovar", tone: "primary" }, discard],
  approved: [{ action: "start", label: "Iniciar", tone: "success" }, discard],
  running: [{ action: "pause", label: "Pausar", tone: "warning" }, end],
  paused: [{ action: "resume", label: "Continuar", tone: "primary" }, end],
};

/** What a status means. One that we don't know shows as it is, offers nothing and belongs to the history. */
export function campaignStatus(status: string | null | undefined) {
  const { label, tone } = opsCampaignStatuses[status ?? ""] ?? { label: status || "—", tone: "neutral" };
  return {
    label,
    tone,
    active: activeOpsCampaignStatuses.includes(status ?? ""),
    commands: opsCampaignActions[status ?? ""] ?? [],
  };
}

export const distributionLabels: Record<OpsCampaignDistribution, { choice: string; short: string }> = {
  fixed: { choice: "Fixa (usa a primeira conexão marcada)", short: "fixa" },
  round_robin: { choice: "Alternar entre as conexões marcadas (round-robin)", short: "alternando" },
  best_available: {
    choice: "Melhor disponível (a que menos enviou na última hora)",
    short: "melhor disponível",
  },
};

export const distributionOf = (value: string | null | undefined) =>
  distributionLabels[value as OpsCampaignDistribution] ?? distributionLabels.fixed;

/** How far a campaign is. States that we don't know still count in the whole. */
export function campaignProgress(stats: OpsCampaignStats | null | undefined) {
  const of = (...states: string[]) => states.reduce((sum, state) => sum + (Number(stats?.[state]) || 0), 0);
  const total = of(...Object.keys(stats ?? {}));
  const processed = total - of("queued", "sending");
  return {
    total,
    processed,
    sent: of("sent"),
    paid: of("skipped_paid"),
    human: of("skipped_human"),
    failed: of("failed", "unknown", "skipped_invalid"),
    percent: total === 0 ? 0 : Math.round((processed * 100) / total),
  };
}

export const ratesPerMinute = [2, 4, 6, 10, 15, 20];

export const defaultOpsCampaignMessages: Record<OpsCampaignType, string> = {
  collection:
    "Olá, {{nome}}! Identificamos {{quantidade}} fatura(s) em aberto no valor de {{valor}}, com vencimento em {{vencimento}}. Para pagar: {{link}}\nSe já pagou, desconsidere esta mensagem.",
  post_service:
    "Olá, {{nome}}! Recentemente nossa equipe realizou um atendimento técnico (OS {{os}}). O problema foi resolvido? Responda por aqui.",
};

export const opsCampaignVariableHints: Record<OpsCampaignType, string> = {
  collection: "{{nome}} {{valor}} {{vencimento}} {{quantidade}} {{link}} {{contrato}}",
  post_service: "{{nome}} {{os}} {{contrato}}",
};

const connectionStateBadges: Record<string, { tone: string; label: string } | undefined> = {
  CONNECTED: { tone: "success", label: "● Online" },
  DISCONNECTED: { tone: "danger", label: "Desconectada" },
  qrcode: { tone: "warning", label: "⚠ Aguardando QR" },
  OPENING: { tone: "warning", label: "⚠ Conectando" },
  PAIRING: { tone: "warning", label: "⚠ Pareando" },
};

export const connectionBadge = (status: string | null | undefined) =>
  connectionStateBadges[status ?? ""] ?? { tone: "neutral", label: status || "—" };

/** The numbers in a text, apart by commas, semicolons or lines. */
export const readTestNumbers = (text: string): string[] =>
  text
    .split(/[\n\r,;]/)
    .map((piece) => piece.trim())
    .filter(Boolean);
