import {
  type CampaignContact,
  type CampaignPacing,
  createQuickList,
  listCampaignContacts,
} from "../../campaigns/campaignService";
import {
  type SimpleCampaign,
  sendSimpleCampaign,
  simpleCampaignDefaults,
} from "../../campaigns/centre/simpleCampaign";
import { isStartAsked } from "../../campaigns/startCampaign";
import { formatNumber } from "../../core/format/numbers";
import { isNotFound } from "../../core/http/failure";

export const broadcastContactLimit = 500;

/** Groups can't be written to this way, and nobody without a number. */
export const mayReceive = ({ isGroup, number }: CampaignContact): boolean => !isGroup && Boolean(number);

/** One person a line; the signs that would end a name there become blanks. */
export const listText = (contacts: CampaignContact[]): string =>
  contacts
    .map(({ number, name }) => `${number};${(name ?? "").replace(/[;,\t\r\n]/g, " ").trim()}`)
    .join("\n");

function durationText(estimate: number): string {
  const seconds = Math.max(1, Math.round(estimate));
  if (seconds < 90) return `${seconds} s`;
  if (seconds < 5400) return `${Math.round(seconds / 60)} min`;
  return `${formatNumber(seconds / 3600, 1)} h`;
}

/** How the messages leave, and how long it takes; nothing while that isn't known. */
export function pacingText(pacing: Partial<CampaignPacing> | undefined): string {
  const { messageInterval = 0, longerIntervalAfter = 0, greaterInterval, estimateSeconds } = pacing ?? {};
  if (!Number.isFinite(estimateSeconds) || !(messageInterval > 0)) return "";
  const longer =
    longerIntervalAfter > 0 && `; depois de ${longerIntervalAfter} mensagens, cerca de ${greaterInterval} s`;
  return `Intervalo de cerca de ${messageInterval} s entre cada envio (varia um pouco para parecer natural)${
    longer || ""
  }. Tempo estimado: ${durationText(Number(estimateSeconds))}.`;
}

/** Adds everybody whom the search finds, up to the limit, behind those who are chosen already. */
export async function selectAllBroadcastContacts(
  chosen: CampaignContact[],
  searchParam: string | undefined,
): Promise<CampaignContact[]> {
  const selection = new Map(chosen.map((contact) => [contact.id, contact]));
  for (let pageNumber = 1; selection.size < broadcastContactLimit; pageNumber++) {
    const { contacts, hasMore } = await listCampaignContacts({ searchParam, pageNumber });
    for (const contact of contacts.filter(mayReceive)) {
      if (selection.size < broadcastContactLimit && !selection.has(contact.id)) {
        selection.set(contact.id, contact);
      }
    }
    if (!hasMore) break;
  }
  return [...selection.values()];
}

interface Broadcast {
  name: string;
  contacts: CampaignContact[];
  whatsappId: number;
  message: string;
}

/** How far an attempt has come, so that another one with the very same content goes on from there. */
export interface BroadcastProgress {
  content: string;
  listId?: number;
  valid?: number;
  campaign?: Partial<SimpleCampaign>;
  /** What has to be known before the next press, which sends all the same: it may have gone out already. */
  told?: string;
}

const nobodyReached =
  "Nenhum dos números escolhidos foi confirmado no WhatsApp. Confira a conexão e tente de novo.";
const mayBeOut =
  "A transmissão anterior pode já ter saído. Confira em Comunicação › Campanhas antes de enviar de novo.";
const removed = "Outra pessoa excluiu esta transmissão, que pode já ter saído. O próximo envio cria outra.";

/** Makes a contact list and a campaign, and starts it. Answers how many people it goes to. */
export async function sendQuickBroadcast(
  { name, contacts, whatsappId, message }: Broadcast,
  former: BroadcastProgress | null,
  keep: (progress: BroadcastProgress) => void,
): Promise<number> {
  const text = listText(contacts);
  const content = JSON.stringify([name.trim(), text, whatsappId, message]);
  const isOther = former?.content !== content;
  if (isOther && former?.campaign?.id && !former.told && isStartAsked(former.campaign.id)) {
    keep({ ...former, told: mayBeOut });
    throw new Error(mayBeOut);
  }
  let progress: BroadcastProgress = isOther ? { content } : former;
  const reach = (step: Partial<BroadcastProgress>) => {
    progress = { ...progress, ...step };
    keep(progress);
  };
  if (!progress.listId) {
    const { id, valid } = await createQuickList(name.trim(), text);
    if (!valid) throw new Error(nobodyReached);
    reach({ listId: id, valid });
  }
  const campaign: SimpleCampaign = {
    ...simpleCampaignDefaults,
    name,
    contactListId: progress.listId ?? null,
    whatsappId,
    message1: message,
    ...progress.campaign,
  };
  const store = (stored: Partial<SimpleCampaign>) => reach({ campaign: { ...progress.campaign, ...stored } });
  await sendSimpleCampaign(campaign, store).catch((failure) => {
    if (!campaign.id || !isNotFound(failure)) throw failure;
    keep({ content: "", told: removed });
    throw new Error(removed);
  });
  return progress.valid ?? 0;
}
