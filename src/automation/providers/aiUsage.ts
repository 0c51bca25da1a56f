/*
 * Adds up usage rows into figures per provider and for all together. A row's status picks the
 * outcome counter that its calls go to, next to the counter of all calls. Missing numbers count as
 * 0.
 */
import { type AiUsageRow, catalogOf } from "./aiProvider";

interface UsageFigures {
  calls: number;
  success: number;
  errors: number;
  fallback: number;
  blocked: number;
  inputTokens: number;
  outputTokens: number;
  cost: number;
}

interface ProviderUsage extends UsageFigures {
  provider: string;
  name: string;
  color: string;
}

const outcomes: Partial<Record<string, "success" | "errors" | "fallback" | "blocked">> = {
  success: "success",
  error: "errors",
  fallback: "fallback",
  blocked: "blocked",
};

/**
 * A function, because the figures are added to in place and each group needs its own object.
 */
const none = (): UsageFigures => ({
  calls: 0,
  success: 0,
  errors: 0,
  fallback: 0,
  blocked: 0,
  inputTokens: 0,
  outputTokens: 0,
  cost: 0,
});

const numberOf = (value: unknown) => Number(value) || 0;

/** What each provider was used for, the busiest first, and all of them together. */
export function aggregateAiUsage(rows: AiUsageRow[]) {
  const groups = new Map<string, ProviderUsage>();
  const totals = none();
  for (const row of rows) {
    // Rows without a provider are gathered in one group.
    const provider = row.provider || "unknown";
    const { name, color } = catalogOf(provider);
    const group = groups.get(provider) ?? { ...none(), provider, name, color };
    groups.set(provider, group);
    const outcome = outcomes[row.status ?? ""];
    // Each row is added to its group and to the totals in one pass, which keeps the two in step.
    // An unknown status raises calls but no outcome counter.
    for (const figures of [group, totals]) {
      figures.calls += numberOf(row.total);
      figures.inputTokens += numberOf(row.inputTokens);
      figures.outputTokens += numberOf(row.outputTokens);
      figures.cost += numberOf(row.estimatedCost);
      if (outcome) figures[outcome] += numberOf(row.total);
    }
  }
  const providers = [...groups.values()].sort((one, other) => other.calls - one.calls);
  return { providers, totals, hasUsage: totals.calls > 0 };
}

export const tokensOf = ({ inputTokens, outputTokens }: Pick<AiUsageRow, "inputTokens" | "outputTokens">) =>
  numberOf(inputTokens) + numberOf(outputTokens);

export const formatCost = (dollars: unknown) => `US$ ${numberOf(dollars).toFixed(4)}`;
