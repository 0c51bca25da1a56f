/*
 * Holds the fixed choices for filtering and sorting a list of campaigns, each pairing a typed
 * value with its Portuguese label, in the order given here.
 */
import type { CampaignFilter, CampaignOverview, CampaignSort } from "../campaign";

export const campaignFilters: readonly {
  value: CampaignFilter;
  label: string;
  /**
   * Kept apart from the value, since the first choice counts under "all", which is not its value.
   * The type rejects a key that the overview's filters lack.
   */
  count: keyof NonNullable<CampaignOverview["filters"]>;
}[] = [
  { value: "", label: "Todas", count: "all" },
  { value: "draft", label: "Rascunho", count: "draft" },
  { value: "scheduled", label: "Agendada", count: "scheduled" },
  { value: "sending", label: "Enviando", count: "sending" },
  { value: "done", label: "Concluída", count: "done" },
  { value: "cancelled", label: "Cancelada", count: "cancelled" },
];

export const campaignSorts: readonly { value: CampaignSort; label: string }[] = [
  { value: "recent", label: "Mais recentes" },
  { value: "oldest", label: "Mais antigas" },
  { value: "name", label: "Nome A-Z" },
  { value: "audience", label: "Maior público" },
  { value: "reply", label: "Maior taxa de resposta" },
  { value: "schedule", label: "Agendamento mais próximo" },
];
