import { useEffect, useEffectEvent } from "react";
import { identified } from "../../core/data/records";
import { repeatWhileVisible } from "../../core/data/repeatWhileVisible";
import { type NumberedList, useNumberedList } from "../../core/data/useNumberedList";
import { api } from "../../core/http/api";
import type { OpsPortfolioAnswer } from "./portfolio";

const whileSynchronising = 8000;

/**
 * A list that the back end copies from the ERP, by pages. While a synchronisation runs it is read again and again,
 * also after a reading that failed.
 */
export function useOpsPortfolio<Row extends { id: number | string }, Figures>(
  path: string,
  query: Record<string, string>,
): NumberedList<OpsPortfolioAnswer<Row, Figures>> {
  const list = useNumberedList(
    JSON.stringify(query),
    async (wanted, signal) => {
      const { data } = await api.get<OpsPortfolioAnswer<Row, Figures>>(path, {
        params: { ...query, ...wanted },
        signal,
      });
      return { ...data, rows: identified(data.rows ?? []), total: Number(data.total) || 0 };
    },
    10,
  );
  const running = list.answer?.sync?.status === "running";
  const onTurn = useEffectEvent(() => {
    if (!list.loading) list.reload("background");
  });
  useEffect(() => {
    if (running) return repeatWhileVisible(() => onTurn(), whileSynchronising);
  }, [running]);
  return list;
}
