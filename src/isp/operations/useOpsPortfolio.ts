import { useEffect, useEffectEvent } from "react";
import { dropRecord, sameId } from "../../core/data/records";
import { repeatWhileVisible } from "../../core/data/repeatWhileVisible";
import { type NumberedList, useNumberedList } from "../../core/data/useNumberedList";
import type { OpsPortfolioAnswer } from "./portfolio";
import { type PortfolioName, readPortfolio } from "./portfolioService";

type Identified = { id: number | string };

export interface OpsPortfolio<Row extends Identified, Figures>
  extends Omit<NumberedList<OpsPortfolioAnswer<Row, Figures>>, "setAnswer"> {
  /** Shows at once what was saved of a row, or that it has left the list. */
  showSaved: (id: Row["id"], saved: Partial<Row> | "gone") => void;
}

/** What stands around the rows needs only this of their list. */
export type PortfolioPages = Omit<NumberedList<{ total: number }>, "setAnswer">;

const whileSynchronising = 8000;

/**
 * A list that the back end copies from the ERP, by pages. While a synchronisation runs it is read again and again,
 * also after a reading that failed.
 */
export function useOpsPortfolio<Row extends Identified, Figures>(
  name: PortfolioName,
  query: Record<string, string>,
): OpsPortfolio<Row, Figures> {
  const { setAnswer, ...list } = useNumberedList(
    JSON.stringify(query),
    (wanted, signal) => readPortfolio<Row, Figures>(name, { ...query, ...wanted }, signal),
    10,
  );
  const running = list.answer?.sync?.status === "running";
  const onTurn = useEffectEvent(() => {
    if (!list.loading) list.reload("background");
  });
  useEffect(() => {
    if (running) return repeatWhileVisible(() => onTurn(), whileSynchronising);
  }, [running]);
  return {
    ...list,
    showSaved: (id, saved) =>
      setAnswer((answer) => {
        if (!answer?.rows.some((row) => sameId(row.id, id))) return answer;
        if (saved === "gone")
          return { ...answer, rows: dropRecord(answer.rows, id), total: answer.total - 1 };
        return {
          ...answer,
          rows: answer.rows.map((row) => (sameId(row.id, id) ? { ...row, ...saved } : row)),
        };
      }),
  };
}
