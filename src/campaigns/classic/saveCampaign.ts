import { dateToDatabase } from "../../core/format/dates";
import { FieldRefusal } from "../../core/kit/dialog/refusedField";
import type { Campaign } from "../campaign";
import { createCampaign, readCampaign, updateCampaign, uploadCampaignMedia } from "../campaignService";
import { type CampaignValues, campaignLock, messageNumbers } from "./classicCampaign";

type Keep = (campaign: Campaign) => unknown;

/** An empty text is sent as none. */
function written({ media: _media, scheduledAt, ...values }: CampaignValues) {
  const sent: Partial<Campaign> = { ...values };
  for (const number of messageNumbers) {
    sent[`message${number}`] ||= null;
    sent[`confirmationMessage${number}`] ||= null;
  }
  return { ...sent, scheduledAt: scheduledAt ? dateToDatabase(new Date(scheduledAt)) : null };
}

const saysSomething = ({ media, fileListId, ...values }: CampaignValues): boolean =>
  Boolean(media || fileListId) || messageNumbers.some((number) => values[`message${number}`].trim());

/**
 * Stores the campaign and then its file. One that isn't planned yet gets its start time last: until everything is
 * stored, nothing can go out. Each step is kept, so that a retry goes on with the same campaign.
 */
export async function saveCampaign(
  values: CampaignValues,
  record: Campaign | undefined,
  keep: Keep,
  companyId: number | null | undefined,
): Promise<void> {
  // It may have begun since it was opened.
  const held = record && (await readCampaign(record.id));
  const lock = campaignLock(held, Date.now());
  if (held && !lock.messages) {
    keep(held);
    throw new Error("Esta campanha já começou ou está prestes a começar e não pode mais ser alterada.");
  }
  if (lock.editable && values.scheduledAt) {
    // It would go out to everybody at once.
    if (Date.parse(values.scheduledAt) <= Date.now()) {
      throw new FieldRefusal("scheduledAt", "Escolha uma data futura.");
    }
    // It would reach nobody, and be called done.
    if (!values.contactListId && typeof values.tagListId !== "number") {
      throw new FieldRefusal("contactListId", "Escolha uma lista ou uma tag.");
    }
    // Enter behind the date saves too, and a campaign that begins soon can't be changed any more.
    if (!saysSomething(values)) throw new Error("Escreva a mensagem antes de agendar a campanha.");
  }
  const sent = { ...held, ...written(values) };
  const planned = held?.status === "PROGRAMADA" || held?.status === "CANCELADA";
  const first = planned ? sent : { ...sent, scheduledAt: null };
  const stored = held
    ? await updateCampaign(held.id, first)
    : await createCampaign({
        status: "INATIVA",
        confirmation: false,
        ...(companyId && { companyId }),
        ...first,
      });
  keep({ ...held, ...stored });
  if (values.media instanceof File) await uploadCampaignMedia(stored.id, values.media);
  if (planned || !sent.scheduledAt) return;
  // Read again, so that the file which has just been stored isn't sent back as none.
  await updateCampaign(stored.id, { ...(await readCampaign(stored.id)), ...written(values) });
}
