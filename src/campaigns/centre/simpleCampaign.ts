import { baselineOf, onTop } from "../../core/data/onTop";
import { numericId } from "../../core/data/records";
import { toDateTimeInputValue } from "../../core/format/dates";
import type { Campaign, ContactListSummary } from "../campaign";
import { createCampaign, updateCampaign, uploadCampaignMedia } from "../campaignService";
import { isStartAsked, readStage, startCampaign } from "../startCampaign";

/** What a campaign says, to whom, and over which number. */
interface Content {
  name: string;
  contactListId: number | null;
  whatsappId: number | null;
  message1: string;
}

/** A campaign with one message, as it is being written. */
export interface SimpleCampaign extends Content {
  /** None until it is stored. */
  id: number | null;
  when: "now" | "later";
  /** "2026-05-07T21:05", in the browser's time zone. */
  scheduledAt: string;
  /** Chosen, and not stored yet. */
  file: File | null;
  /** The attachment that the back end holds. */
  mediaName: string | null;
  /** It was sent from here, and the back end may write its name in another way. */
  isOwnMedia: boolean;
  /** What the back end held when that was last known; others may have changed it since. */
  stored: (Content & Pick<Campaign, "scheduledAt">) | null;
  /** What the latest save has sent, until its answer is there: it may be stored, and is no colleague's work then. */
  unheard: SimpleCampaign["stored"];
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
  isOwnMedia: false,
  stored: null,
  unheard: null,
};

type Stored = Pick<
  Campaign,
  "id" | "name" | "contactListId" | "whatsappId" | "message1" | "status" | "scheduledAt" | "mediaName"
>;

const contentOf = ({ name, contactListId, whatsappId, message1 }: Pick<Stored, keyof Content>): Content => ({
  name: name ?? "",
  contactListId: numericId(contactListId) ?? null,
  whatsappId: numericId(whatsappId) ?? null,
  message1: message1 ?? "",
});

const storedOf = (campaign: Pick<Stored, keyof Content | "scheduledAt">) => ({
  ...contentOf(campaign),
  scheduledAt: campaign.scheduledAt,
});

/** What is stored of a form. */
const writtenIn = (form: SimpleCampaign): Content => ({ ...contentOf(form), name: form.name.trim() });

const isSame = (one: Content, other: Content) => JSON.stringify(one) === JSON.stringify(other);

/** What the editor begins with, for a stored campaign. */
export const simpleCampaignOf = (campaign: Stored): SimpleCampaign => ({
  ...contentOf(campaign),
  id: campaign.id,
  when: campaign.status === "PROGRAMADA" ? "later" : "now",
  scheduledAt: toDateTimeInputValue(campaign.scheduledAt),
  file: null,
  mediaName: campaign.mediaName || null,
  isOwnMedia: false,
  stored: storedOf(campaign),
  unheard: null,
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
async function saveSimpleCampaign(
  form: SimpleCampaign,
  keep: Keep,
  plan?: { status: "PROGRAMADA"; scheduledAt: string },
): Promise<number> {
  const { file } = form;
  const content = writtenIn(form);
  const sent = { ...content, ...(plan ?? { status: "INATIVA" as const, scheduledAt: null }) };
  const stored = { ...content, scheduledAt: sent.scheduledAt };
  keep({ unheard: stored });
  const { id } = await (form.id ? updateCampaign(form.id, sent) : createCampaign(sent));
  keep({ id, stored, unheard: null });
  if (file) {
    await uploadCampaignMedia(id, file);
    keep({ file: null, mediaName: file.name, isOwnMedia: true });
  }
  return id;
}

export const nobodyListed = "A lista não tem contatos confirmados. Nada foi enviado.";
const hasBegun = "O envio desta campanha já começou. Acompanhe o andamento na lista.";

/** What was written here, on top of what others have changed in the campaign meanwhile. */
function withOthersWork({ stored, unheard, ...form }: SimpleCampaign, now: Campaign): Content {
  if (!stored) return contentOf(form);
  const [began, present] = [contentOf(stored), contentOf(now)];
  const base = unheard ? baselineOf(began, contentOf(unheard), present) : began;
  return onTop(base, contentOf(form), present);
}

export async function saveDraft(form: SimpleCampaign, keep: Keep): Promise<void> {
  if (!isNamed(form)) throw new Error("Dê um nome à campanha (mínimo 3 letras).");
  if (!form.id) {
    await saveSimpleCampaign(form, keep);
    return;
  }
  const { stage, campaign } = await readStage(form.id);
  if (stage === "begun") throw new Error(hasBegun);
  const { stored, unheard } = form;
  const { scheduledAt } = campaign;
  const isKnown = [stored, unheard].some((one) => one?.scheduledAt === scheduledAt);
  if (stage === "planned" && stored && !isKnown) {
    keep({
      when: "later",
      scheduledAt: toDateTimeInputValue(scheduledAt),
      stored: { ...stored, scheduledAt },
    });
    throw new Error(
      "Outra pessoa agendou esta campanha enquanto ela estava aberta aqui. Salvar o rascunho de novo cancela o agendamento.",
    );
  }
  const content = withOthersWork(form, campaign);
  keep({ ...content, stored: storedOf(campaign) });
  await saveSimpleCampaign({ ...form, ...content }, keep);
}

/**
 * Stores the campaign and sends or plans it. Whatever fails on the way, another try goes on with the same campaign,
 * and one that has begun is never started again. Nothing goes out that nobody has seen: what others have changed
 * meanwhile is shown first.
 */
export async function sendSimpleCampaign(form: SimpleCampaign, keep: Keep): Promise<void> {
  const time = form.when === "later" ? new Date(form.scheduledAt) : null;
  if (time && !(time.getTime() > Date.now())) throw new Error("Escolha uma data futura.");
  const held = form.id ? await readStage(form.id) : undefined;
  if (held?.stage === "begun") {
    // Only the answer to the start was lost; otherwise somebody else was quicker, or the message was changed too late.
    const isSent = !form.file && isSame(writtenIn(form), contentOf(held.campaign));
    if (!time && isSent && isStartAsked(held.campaign.id)) return;
    throw new Error(hasBegun);
  }
  if (held) {
    const content = withOthersWork(form, held.campaign);
    const media = form.file || form.isOwnMedia ? form.mediaName : held.campaign.mediaName || null;
    if (!isSame(content, contentOf(form)) || media !== form.mediaName) {
      keep({ ...content, mediaName: media, stored: storedOf(held.campaign), unheard: null });
      throw new Error(
        "Outra pessoa alterou esta campanha enquanto ela estava aberta aqui. Confira e envie de novo.",
      );
    }
  }
  if (!time) {
    await startCampaign(await saveSimpleCampaign(form, keep));
    return;
  }
  const plan = { status: "PROGRAMADA", scheduledAt: time.toISOString() } as const;
  if (held?.stage === "planned") {
    await saveSimpleCampaign(form, keep, plan);
    return;
  }
  // The time comes last: until everything is stored, nothing can go out.
  const id = await saveSimpleCampaign(form, keep);
  await saveSimpleCampaign({ ...form, id, file: null }, keep, plan);
}
