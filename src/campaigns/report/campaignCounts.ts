import type { Campaign } from "../campaign";

/** What an event tells of a campaign. It may leave out the sendings and the list's numbers, which then stay known. */
export const withNews = (held: Campaign, news: Campaign): Campaign => ({
  ...held,
  ...news,
  contactList: news.contactList ? { ...held.contactList, ...news.contactList } : held.contactList,
  shipping: news.shipping ?? held.shipping,
});

/** How far a campaign has come, from what is known of each contact. */
export function campaignCounts(campaign: Pick<Campaign, "contactList" | "shipping">) {
  const { contactList } = campaign;
  const shipping = campaign.shipping ?? [];
  const valid = contactList?.contacts?.filter(({ isWhatsappValid }) => isWhatsappValid).length ?? 0;
  const delivered = shipping.filter(({ deliveredAt }) => deliveredAt).length;
  const requested = shipping.filter(({ confirmationRequestedAt }) => confirmationRequestedAt);
  return {
    valid,
    delivered,
    requested: requested.length,
    confirmed: requested.filter(({ deliveredAt }) => deliveredAt).length,
    /** In per cent. */
    progress: valid ? Math.min(100, (delivered / valid) * 100) : 0,
  };
}
