import { toDateTimeInputValue } from "../../core/format/dates";
import type { CampaignCenterRow, ContactListSummary } from "../campaign";
import { createCampaign, updateCampaign, uploadCampaignMedia } from "../campaignService";
import { isStartAsked, readStage, startCampaign } from "../startCampaign";

/** A campaign with one message, as it is being written. */
export interface SimpleCampaign {
  /** None until it is stored. */
  id: number | null;
  name: string;
  contactListId: number | null;
  whatsappId: number | null;
  message1: string;
  when: "now" | "later";
  /** "2026-05-07T21:05", in the browser's time zone. */
  scheduledAt: string;
  /** Chosen, and not stored yet. */
  file: File | null;
  /** The attachment that the back end holds. */
  mediaName: string | null;
}

export const simpleCampaignDefaults: SimpleCampaign = {
  id: null,
  name: "",
  contactListId: null,
  whatsappId: null,
  message1: "",
  when: "now",
  scheduledAt: "",
  file: null,
  mediaName: null,
};

/** What the editor begins with, for a stored campaign. */
export const simpleCampaignOf = (row: CampaignCenterRow): SimpleCampaign => ({
  id: row.id,
  name: row.name ?? "",
  contactListId: row.contactListId,
  whatsappId: row.whatsappId,
  message1: row.message1 ?? "",
  when: row.status === "PROGRAMADA" ? "later" : "now",
  scheduledAt: toDateTimeInputValue(row.scheduledAt),
  file: null,
  mediaName: row.mediaName,
});

export const isNamed = ({ name }: Pick<SimpleCampaign, "name">) => name.trim().length >= 3;

/** What is there already of a campaign. All of it is needed to send one. */
export function readiness(
  form: SimpleCampaign,
  list: ContactListSummary | undefined,
  hasConnection: boolean,
) {
  const audience = (list?.valid ?? 0) > 0;
  const message = form.message1.trim() !== "";
  const sending = hasConnection && (form.when === "now" || form.scheduledAt !== "");
  return { audience, message, sending, all: isNamed(form) && audience && message && sending };
}

/** Tells the form what the back end holds by now, so that a retry goes on from there. */
type Keep = (stored: Partial<SimpleCampaign>) => void;

/** Stores the campaign as a draft, or planned when `plan` says so, and then its file. Answers its id. */
export async function saveSimpleCampaign(
  form: SimpleCampaign,
  keep: Keep,
  plan?: { status: "PROGRAMADA"; scheduledAt: string },
): Promise<number> {
  const { contactListId, whatsappId, message1, file } = form;
  const sent = {
    name: form.name.trim(),
    contactListId,
    whatsappId,
    message1,
    ...(plan ?? { status: "INATIVA" as const, scheduledAt: null }),
  };
  const { id } = await (form.id ? updateCampaign(form.id, sent) : createCampaign(sent));
  keep({ id });
  if (file) {
    await uploadCampaignMedia(id, file);
    keep({ file: null, mediaName: file.name });
  }
  return id;
}

const hasBegun = "O envio desta campanha já começou. Acompanhe o andamento na lista.";

export async function saveDraft(form: SimpleCampaign, keep: Keep): Promise<void> {
  if (!isNamed(form)) throw new Error("Dê um nome à campanha (mínimo 3 letras).");
  if (form.id && (await readStage(form.id)) === "begun") throw new Error(hasBegun);
  await saveSimpleCampaign(form, keep);
}

/**
 * Stores the campaign and sends or plans it. Whatever fails on the way, another try goes on with the same campaign,
 * and one that has begun is never started again.
 */
export async function sendSimpleCampaign(form: SimpleCampaign, keep: Keep): Promise<void> {
  const time = form.when === "later" ? new Date(form.scheduledAt) : null;
  if (time && !(time.getTime() > Date.now())) throw new Error("Escolha uma data futura.");
  const stage = form.id ? await readStage(form.id) : "draft";
  if (stage === "begun") {
    // Only the answer to the start was lost; otherwise somebody else was quicker.
    if (!time && form.id && isStartAsked(form.id)) return;
    throw new Error(hasBegun);
  }
  if (!time) {
    await startCampaign(await saveSimpleCampaign(form, keep), "draft");
    return;
  }
  const plan = { status: "PROGRAMADA", scheduledAt: time.toISOString() } as const;
  if (stage === "planned") {
    await saveSimpleCampaign(form, keep, plan);
    return;
  }
  // The time comes last: until everything is stored, nothing can go out.
  const id = await saveSimpleCampaign(form, keep);
  await saveSimpleCampaign({ ...form, id, file: null }, keep, plan);
}
