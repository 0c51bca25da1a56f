import { sameId } from "../../core/data/records";
import { commandOpsCampaign, createOpsCampaign, listOpsCampaigns } from "./opsCampaignService";

/** A campaign that the wizard has made, and as what. */
export interface MadeCampaign {
  id: number;
  body: string;
}

/** What the back end says of a campaign now; nothing when it doesn't know it. */
async function statusOf({ id }: MadeCampaign): Promise<string | null | undefined> {
  const campaigns = await listOpsCampaigns("collection");
  return campaigns.find((campaign) => sameId(campaign.id, id))?.status;
}

/**
 * Saves a collection campaign and, if wanted, starts it. After a step that failed, or whose answer was lost, the next
 * press goes on with the campaign that is there already, so that nobody is contacted twice; one that was made as
 * something else is ended first.
 */
export async function saveCollectionCampaign(
  campaign: object,
  start: boolean,
  made: MadeCampaign | null,
  keep: (made: MadeCampaign | null) => void,
): Promise<void> {
  const body = JSON.stringify(campaign);
  let held = made;
  let status: string | null | undefined = "draft";
  if (held) {
    status = await statusOf(held);
    const over = status === undefined || status === "cancelled";
    // One that was started after all is no draft either.
    const fits = held.body === body && (start || status === "draft" || status === "approved");
    if (!over && !fits && status !== "finished") await commandOpsCampaign(held.id, "cancel");
    if (over || !fits) held = null;
    keep(held);
  }
  if (!held) {
    const { id } = await createOpsCampaign(campaign);
    held = { id, body };
    status = "draft";
    keep(held);
  }
  if (!start) return;
  if (status === "draft") await commandOpsCampaign(held.id, "approve");
  if (status === "draft" || status === "approved") await commandOpsCampaign(held.id, "start");
}
