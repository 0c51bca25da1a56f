import { downloadFile } from "../../core/export/downloadFile";
import type { Period } from "../../core/format/days";
import { api, shownBody } from "../../core/http/api";

/** Who solved the conversations of a period: the automation, people, or both. */
export interface AiProductivity {
  summary?: Partial<
    Record<
      | "total"
      | "aiTotal"
      | "humanTotal"
      | "mixedTotal"
      | "failureTotal"
      | "aiResolvedPercent"
      | "humanAssumedPercent"
      | "failurePercent",
      number
    >
  >;
  daily?: { day: string; total: number }[];
  byUser?: { name: string; total: number }[];
  transfers?: { reason: string; total: number }[];
}

const utcDay = (moment: number) => new Date(moment).toISOString().slice(0, 10);

/** The last 30 days by the back end's clock, as they were when the program began. */
export const productivityRangeDefaults: Period = {
  from: utcDay(Date.now() - 30 * 86_400_000),
  to: utcDay(Date.now()),
};

const path = "/isp-automation/dashboard";

export const readProductivity = ({ from, to }: Period, signal: AbortSignal) =>
  api.get<AiProductivity>(path, { params: { from, to }, signal }).then(shownBody);

export const downloadProductivity = ({ from, to }: Period) =>
  downloadFile(`${path}.csv`, `produtividade-ia-${from}-a-${to}.csv`, { from, to });
