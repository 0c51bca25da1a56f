import { backendKey, isNotFound, isUnreachable } from "../core/http/failure";
import type { Campaign } from "./campaign";
import { commandCampaign, readCampaign, removeCampaign } from "./campaignService";

/** Campaigns whose start was asked for and not refused. One of them that waits for no later time is on its way. */
const asked = new Set<number>();

/** Whether this client has tried to start the campaign, so that one that has begun is no surprise. */
export const isStartAsked = (id: number): boolean => asked.has(id);

/** How far a campaign is: it can still be changed, waits for its time, or has begun, maybe ended. */
type CampaignStage = "draft" | "planned" | "begun";

const fiveMinutes = 300_000;

function stageOf({ id, status, scheduledAt }: Campaign): CampaignStage {
  if (status !== "INATIVA" && status !== "PROGRAMADA") return "begun";
  // A start leaves no draft, and no time that lies well ahead: somebody has planned it since.
  const waits = status === "INATIVA" || Date.parse(scheduledAt ?? "") - Date.now() >= fiveMinutes;
  if (waits) asked.delete(id);
  if (status === "INATIVA") return "draft";
  return asked.has(id) ? "begun" : "planned";
}

/**
 * Asks the back end, as the answer to a start may have been lost, and others start campaigns too. Nothing may be
 * stored or started before this has said that the campaign hasn't begun.
 */
export async function readStage(id: number): Promise<{ stage: CampaignStage; campaign: Campaign }> {
  const campaign = await readCampaign(id);
  return { stage: stageOf({ ...campaign, id }), campaign };
}

/** Sends to the whole list at once. It must be known that the campaign hasn't begun. */
export async function startCampaign(id: number): Promise<void> {
  asked.add(id);
  try {
    await commandCampaign(id, "send-now");
  } catch (failure) {
    if (!isUnreachable(failure) || backendKey(failure)) asked.delete(id);
    throw failure;
  }
}

/** Sends a cancelled campaign again, unless that has been done already. */
export async function restartCampaign(id: number): Promise<void> {
  const { status } = await readCampaign(id);
  if (status === "INATIVA") throw new Error("Esta campanha voltou a ser rascunho. Nada foi enviado.");
  if (status === "CANCELADA") await commandCampaign(id, "restart");
}

/** Deletes what was seen as a draft only while it still is one: a colleague may count on it by now. */
export async function removeDraft(id: number): Promise<void> {
  const held = await readStage(id).catch((failure) => {
    // The deletion itself says what became of it.
    if (isNotFound(failure)) return undefined;
    throw failure;
  });
  if (held?.stage === "planned") throw new Error("Outra pessoa agendou esta campanha. Ela não foi excluída.");
  if (held?.stage === "begun") throw new Error("O envio desta campanha já começou. Ela não foi excluída.");
  await removeCampaign(id);
}
