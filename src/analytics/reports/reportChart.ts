import type { ReportChart, ReportPoint } from "./report";

/** What a chart's total counts, told from its last series. */
const unitWords: [series: RegExp, word: string][] = [
  [/liga|perdid/i, "ligações"],
  [/resposta/i, "respostas"],
  [/neg[óo]cio|ganha|em aberto/i, "negócios"],
];

export function chartUnitWord({ series }: Pick<ReportChart, "series">): string {
  const label = series.at(-1)?.label ?? "";
  return unitWords.find(([pattern]) => pattern.test(label))?.[1] ?? "atendimentos";
}

/** A point's figure in a series; one that is missing counts as none. */
export const pointValue = (point: ReportPoint, series: { key: string } | undefined): number =>
  Number(series && point[series.key]) || 0;

export const hasFigures = ({ series, points }: Pick<ReportChart, "series" | "points">): boolean =>
  points.some((point) => series.some((one) => pointValue(point, one) > 0));
