/*
 * Holds the requests for the two lists copied from the ERP: reading a page, starting a
 * synchronisation, adding an entry by hand and saving a stage.
 */
import { identified } from "../../core/data/records";
import { api, longWork, repeatable } from "../../core/http/api";
import type { PostServiceStage } from "../postService/postServiceOrder";
import { type ManualEntry, manualEntryBody } from "./manualEntry";
import type { OpsPortfolioAnswer } from "./portfolio";

/** The lists that the back end copies from the company's ERP, as its addresses name them. */
export type PortfolioName = "cobranca" | "pos-atendimento";

export async function readPortfolio<Row extends { id: number | string }, Figures>(
  name: PortfolioName,
  params: object,
  signal: AbortSignal,
) {
  // A total that is missing or not a number becomes 0 instead of NaN, so PortfolioRows and
  // PortfolioPager can compare it; "25" becomes 25.
  const { data } = await api.get<OpsPortfolioAnswer<Row, Figures>>(`/operations/${name}`, { params, signal });
  return { ...data, rows: identified(data.rows), total: Number(data.total) || 0 };
}

/**
 * The body is passed as undefined because the options belong in the third argument.
 */
export const synchronize = (name: PortfolioName) =>
  api.post(`/operations/${name}/sync`, undefined, { ...repeatable, ...longWork });

/**
 * The address and the body both follow `kind`, so they can't disagree.
 */
export const addManualEntry = (kind: "collection" | "post", entry: ManualEntry) =>
  api.post(
    `/operations/${kind === "post" ? "pos-atendimento" : "cobranca"}/manual`,
    manualEntryBody(kind, entry),
  );

export const saveStage = (id: number | string, stage: PostServiceStage) =>
  api.put(`/operations/pos-atendimento/${id}/stage`, { stage });
