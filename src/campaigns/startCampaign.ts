import type { Campaign } from "./campaign";
import { commandCampaign, readCampaign } from "./campaignService";

/** Drafts whose start was asked for. One of them that is found planned can only be on its way. */
const asked = new Set<number>();

/** Whether this client has tried to start the campaign, so that one that has begun is no surprise. */
export const isStartAsked = (id: number): boolean => asked.has(id);

/** How far a campaign is: it can still be changed, waits for its time, or has begun, maybe ended. */
export type CampaignStage = "draft" | "planned" | "begun";

function stageOf({ id, status }: Campaign): CampaignStage {
  if (status === "INATIVA") {
    asked.delete(id);
    return "draft";
  }
  return status === "PROGRAMADA" && !asked.has(id) ? "planned" : "begun";
}

/**
 * Asks the back end, as the answer to a start may have been lost, and others start campaigns too. Nothing may be
 * stored or started before this has said that the campaign hasn't begun.
 */
export async function readStage(id: number): Promise<{ stage: CampaignStage; campaign: Campaign }> {
  const campaign = await readCampaign(id);
  return { stage: stageOf({ ...campaign, id }), campaign };
}

/** Sends to the whole list at once. It must be known that the campaign hasn't begun, and how far it is. */
export async function startCampaign(id: number, stage: Exclude<CampaignStage, "begun">): Promise<void> {
  if (stage === "draft") asked.add(id);
  await commandCampaign(id, "send-now");
}

/** Sends a cancelled campaign again, unless that has been done already. */
export async function restartCampaign(id: number): Promise<void> {
  const { status } = await readCampaign(id);
  if (status === "CANCELADA") await commandCampaign(id, "restart");
}
