import type { CampaignOverview } from "../campaign";

/** In per cent against the period before; null when nothing was sent then. */
export const trendOf = ({
  sent,
  previousSent,
}: Pick<CampaignOverview["performance"], "sent" | "previousSent">): number | null =>
  previousSent > 0 ? Math.round(((sent - previousSent) / previousSent) * 100) : null;
