import { asList } from "../../core/data/records";
import { api, body } from "../../core/http/api";

interface Stage {
  id: number | string;
  name: string;
  kind?: "won" | "lost" | (string & {}) | null;
}

interface Pipeline {
  id: number | string;
  name: string;
  stages?: Stage[];
}

/** Where in the sales pipelines a finished conversation can go. */
export interface CrmCloseStages {
  pipelines: Pipeline[];
  suggestion?: { stageId: number | string; label: string; reason?: string | null } | null;
}

export async function readCloseStages(ticketId: number, signal: AbortSignal): Promise<CrmCloseStages> {
  const answer = await api
    .get<Partial<CrmCloseStages> | null>("/crm/close-stages", { params: { ticketId }, signal })
    .then(body);
  return {
    pipelines: asList(answer?.pipelines),
    suggestion: answer?.suggestion ?? null,
  };
}

export const outsideCrm = "Não inserir no CRM";

/** A stage says how the deal ended there, unless its name does so already. */
export function stageText({ name, kind }: Stage): string {
  if (kind === "won" && !/ganh/i.test(name)) return `${name} (ganho)`;
  if (kind === "lost" && !/perd/i.test(name)) return `${name} (perdido)`;
  return name;
}

/** The chosen stage with its pipeline, as the closed list shows it. */
export function chosenStageText(pipelines: Pipeline[], stageId: string): string {
  if (!stageId) return outsideCrm;
  for (const { name, stages } of pipelines) {
    const stage = stages?.find(({ id }) => String(id) === stageId);
    if (stage) return `${name} › ${stage.name}`;
  }
  return stageId;
}
