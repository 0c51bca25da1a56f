/*
 * Reads the satisfaction report of a period and describes its shape and the origins it can be
 * narrowed to. An empty origin is left out of the request, and the three lists of the answer pass
 * through asList, so that the figures can map over them.
 */
import { asList } from "../../core/data/records";
import type { Period } from "../../core/format/days";
import { api } from "../../core/http/api";

export const satisfactionOrigins = [
  { value: "", label: "Todas as origens" },
  { value: "HUMAN", label: "Atendimento humano" },
  { value: "AUTOMATION", label: "Automação" },
] as const;

/**
 * Derived from the list above, so a new entry there widens this type by itself.
 */
export type SatisfactionOrigin = (typeof satisfactionOrigins)[number]["value"];

export interface SatisfactionReport {
  /**
   * May be null, as may the response rate, so both need a check before they are formatted.
   */
  average: number | null;
  answered: number;
  requested: number;
  /** Requests that nobody answered. */
  expired: number;
  responseRate: number | null;
  /** In the order in which it is shown. */
  distribution: { score: number; count: number; percent: number }[];
  byUser: { userId: number; name: string; count: number; average: number }[];
  /** The row of those who were attended by people has no flow. */
  byFlow: { flowId?: number | null; name: string; count: number; average: number }[];
}

export const readSatisfaction = (period: Period, origin: SatisfactionOrigin, signal: AbortSignal) =>
  api
    .get<SatisfactionReport>("/satisfaction/report", {
      params: { ...period, ...(origin && { origin }) },
      signal,
    })
    .then(({ data }) => ({
      ...data,
      distribution: asList(data.distribution),
      byUser: asList(data.byUser),
      byFlow: asList(data.byFlow),
    }));
