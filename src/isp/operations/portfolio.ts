import type { ErpSync } from "../../core/kit/show/ErpSyncStatus";

/** A page of a list that the back end copies from the company's ERP. */
export interface OpsPortfolioAnswer<Row, Figures> {
  rows: Row[];
  total: number;
  indicators?: Figures | null;
  provider?: { name?: string | null } | null;
  sync?: ErpSync | null;
}

export const portfolioPageSizes = [10, 25, 50, 100];

/** A customer's telephones, each once. Some systems keep them as numbers, and some keep one alone. */
export const phonesOf = (phones: unknown): string[] => [
  ...new Set([phones].flat().filter(Boolean).map(String)),
];

/** The number that is called and written to. */
export const firstPhone = (phones: unknown): string => phonesOf(phones)[0] ?? "";

/** Enough digits for an area code and a number, however they are written. */
export const hasWholePhone = (text: string): boolean => text.replace(/\D/g, "").length >= 10;
