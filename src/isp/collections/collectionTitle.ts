import { known } from "../../core/format/known";
import { formatPercent } from "../../core/format/numbers";

/** An open title of the ERP, or one that was added by hand. */
export interface CollectionTitle {
  id: number;
  customerName?: string | null;
  phones?: string[] | null;
  contractId?: string | number | null;
  externalId?: string | number | null;
  /** "manual" for a title that the ERP doesn't know. */
  provider?: string | null;
  /** "aberto" while it is to be paid. */
  erpStatus?: string | null;
  amount?: number | string | null;
  dueDate?: string | null;
  daysOverdue?: number | null;
  lastContactAt?: string | null;
  contactCount?: number | null;
  inCampaign?: boolean | null;
  /** When the ERP was found to have the payment. */
  paidDetectedAt?: string | null;
}

export interface CollectionIndicators {
  openCount?: number | null;
  openContracts?: number | null;
  openAmount?: number | null;
  contactedToday?: number | null;
  neverContacted?: number | null;
  inCampaign?: number | null;
  paidAfterContact30?: number | null;
  contactedTotal?: number | null;
  paidCount?: number | null;
  lastSyncAt?: string | null;
}

/** The filters as people fill them in. */
export interface PortfolioFilters {
  /** "<least>-<most>", where either may be missing. */
  overdue: string;
  minAmount: number | null;
  maxAmount: number | null;
  notContactedDays: string;
  search: string;
}

export const portfolioFilterDefaults: PortfolioFilters = {
  overdue: "-",
  minAmount: null,
  maxAmount: null,
  notContactedDays: "",
  search: "",
};

/** A quick choice; the empty one stands for all titles. */
export type CollectionSegment = "" | "never" | "contacted" | "campaign" | "paid";

/** The filters as the back end reads them: always all six, empty where nothing is asked. */
export function portfolioFilterQuery(filters: PortfolioFilters): Record<string, string> {
  const [minDays = "", maxDays = ""] = filters.overdue.split("-");
  return {
    minDays,
    maxDays,
    minAmount: String(filters.minAmount ?? ""),
    maxAmount: String(filters.maxAmount ?? ""),
    notContactedDays: filters.notContactedDays,
    search: filters.search.trim(),
  };
}

export const titlesQuery = (
  filters: PortfolioFilters,
  segment: CollectionSegment,
): Record<string, string> => ({
  ...portfolioFilterQuery(filters),
  ...(segment === "paid" ? { status: "pago" } : segment && { segment }),
});

/** Whom a campaign reaches that is made from what is on the screen. Who has paid is in no campaign. */
export function audienceFilter(
  filters: PortfolioFilters,
  segment: CollectionSegment,
): Record<string, string> {
  const asked = { ...portfolioFilterQuery(filters), segment: segment === "paid" ? "" : segment };
  return Object.fromEntries(Object.entries(asked).filter(([, value]) => value !== ""));
}

/** "12,3% da carteira" */
export const portfolioShare = (count: number | null | undefined, open: number | null | undefined): string =>
  open ? `${known(count, (some) => formatPercent((some / open) * 100, 1))} da carteira` : "—";

export function overdueDaysColor(days: number | null | undefined): "danger" | "warning" | undefined {
  if ((days ?? 0) >= 30) return "danger";
  return (days ?? 0) >= 15 ? "warning" : undefined;
}

export function titleStatus(title: CollectionTitle): { text: string; tone: string } {
  if (title.paidDetectedAt) return { text: "Pago", tone: "success" };
  if (title.inCampaign) return { text: "Em campanha", tone: "primary" };
  if (title.lastContactAt) return { text: "Em aberto", tone: "danger" };
  return { text: "Não contatado", tone: "neutral" };
}

/** Titles that were added by hand end by hand, while they are open. */
export const canSettle = ({ provider, erpStatus }: CollectionTitle): boolean =>
  provider === "manual" && erpStatus === "aberto";
