/** A service order that the ERP closed lately, or a service that was added by hand. */
export interface PostServiceOrder {
  id: number;
  customerName?: string | null;
  phones?: string[] | null;
  /** Its number in the ERP. */
  externalId?: string | number | null;
  contractId?: string | number | null;
  reason?: string | null;
  orderType?: string | null;
  technician?: string | null;
  closedAt?: string | null;
  stage?: string | null;
  /** The contract had another order within the week that followed. */
  repeated?: boolean | null;
}

export type PostServiceStage = "pending" | "contacted" | "resolved" | "not_resolved" | "no_answer";

export type PostServiceIndicators = Partial<Record<PostServiceStage | "repeated", number | null>> & {
  /** In per cent; none while nobody has answered. */
  resolutionRate?: number | null;
};

export const postServiceStages: { key: PostServiceStage; label: string; tone: string }[] = [
  { key: "pending", label: "Pendente", tone: "warning" },
  { key: "contacted", label: "Contatado", tone: "primary" },
  { key: "resolved", label: "Resolvido", tone: "success" },
  { key: "not_resolved", label: "Não resolvido", tone: "danger" },
  { key: "no_answer", label: "Sem resposta", tone: "neutral" },
];

export const stageOf = (stage: string | null | undefined): { label: string; tone: string } =>
  postServiceStages.find(({ key }) => key === stage) ?? { label: stage || "—", tone: "neutral" };

/** All orders, those of a stage, or those that were followed by another. */
export type StageFilter = "" | PostServiceStage | "repeated";

/** Campaigns know only stages: without one they ask those who said nothing yet. */
export const stagesToAsk = (filter: StageFilter): PostServiceStage[] =>
  filter === "" || filter === "repeated" ? ["pending", "no_answer"] : [filter];

/**
 * What a new campaign's dialog says of its customers when they aren't what the list shows: a search, or "another order
 * within 7 days", reaches no campaign.
 */
export function audienceText(filter: StageFilter, search: string): string | undefined {
  if (filter !== "repeated" && !search) return undefined;
  const names = stagesToAsk(filter).map((stage) => `“${stageOf(stage).label}”`);
  return `às etapas ${names.join(" e ")}`.replace(/^às etapas (“[^”]*”)$/, "à etapa $1");
}
