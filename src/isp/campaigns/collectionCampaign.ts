import { readNumber } from "../../core/kit/form/numberText";
import type { VoiceConfigAnswer } from "../collections/voiceCollection";
import { isVoiceReady } from "../collections/voiceCollection";
import type { CampaignAudienceFilter, OpsCampaignDistribution } from "./opsCampaign";
import type { OpsMessagePreview } from "./opsCampaignService";

/** What the wizard asks for. Numbers are kept as they are typed. */
export interface CollectionCampaignForm {
  channel: "whatsapp" | "voice";
  name: string;
  message: string;
  /** In the order in which they were ticked. */
  whatsappIds: number[];
  distribution: OpsCampaignDistribution;
  /** One message at a time, with a pause between two. */
  paced: boolean;
  intervalMinSeconds: string;
  intervalMaxSeconds: string;
  ratePerMinute: number;
  windowStart: string;
  windowEnd: string;
  excludeContactedToday: boolean;
  minHoursBetweenContacts: string;
}

export const collectionWizardDefaults: CollectionCampaignForm = {
  channel: "whatsapp",
  name: "",
  message: [
    "Olá, {{customer_first_name}}! 👋",
    "Identificamos uma mensalidade no valor de {{invoice_amount}}, com vencimento em {{invoice_due_date}}, que ainda consta em aberto.",
    "Se o pagamento já foi realizado, por favor desconsidere esta mensagem.",
    "Para pagar: {{payment_link}}",
  ].join("\n\n"),
  whatsappIds: [],
  distribution: "fixed",
  paced: true,
  intervalMinSeconds: "20",
  intervalMaxSeconds: "40",
  ratePerMinute: 6,
  windowStart: "08:00",
  windowEnd: "18:00",
  excludeContactedToday: true,
  minHoursBetweenContacts: "24",
};

export const collectionWizardVariables = [
  "customer_first_name",
  "customer_name",
  "invoice_amount",
  "invoice_due_date",
  "days_overdue",
  "contract_id",
  "company_name",
  "payment_link",
].map((name) => `{{${name}}}`);

export const collectionWizardSteps = [
  "Público",
  "Canal",
  "Conteúdo",
  "Conexões",
  "Velocidade",
  "Horário",
  "Regras",
  "Revisão",
];

const numberOf = (text: string) => readNumber(text) ?? 0;
const isWithin = (text: string, least: number, most: number) => {
  const number = readNumber(text);
  return number !== null && number >= least && number <= most;
};

/** Calls always keep a pause between two. */
export const isPaced = ({ channel, paced }: CollectionCampaignForm) => paced || channel === "voice";

/** Calls need time to be taken up: their pause is longer. */
export const asVoice = (form: CollectionCampaignForm): CollectionCampaignForm => ({
  ...form,
  channel: "voice",
  paced: true,
  intervalMinSeconds: String(Math.max(10, numberOf(form.intervalMinSeconds))),
});

/** How long a campaign sends, without its nights and Sundays. */
export function estimateCampaignMinutes(
  count: number | null | undefined,
  form: CollectionCampaignForm,
): number {
  const pause = (numberOf(form.intervalMinSeconds) + numberOf(form.intervalMaxSeconds)) / 2;
  const each =
    form.channel === "voice" ? 90 + pause : form.paced ? pause : 60 / (Number(form.ratePerMinute) || 1);
  return Math.ceil(((count || 0) * each) / 60);
}

/** Its connections may have been removed since they were ticked, and nothing would ever go out. */
export const canBeSaved = ({ name, whatsappIds }: CollectionCampaignForm): boolean =>
  name.trim() !== "" && whatsappIds.length > 0;

interface Known {
  preview: OpsMessagePreview | undefined;
  voice: VoiceConfigAnswer | undefined;
  /** The connections that can send now. */
  onlineIds: number[];
  /** The last step's tick. */
  confirmed: boolean;
}

/** Whether a step of the wizard is done. */
export function isStepDone(step: number, form: CollectionCampaignForm, known: Known): boolean {
  const voice = form.channel === "voice";
  const { intervalMinSeconds: least, intervalMaxSeconds: most } = form;
  switch (step) {
    case 1:
      return !voice || isVoiceReady(known.voice);
    case 2:
      return (voice || form.message.trim() !== "") && Boolean(known.preview?.sample);
    case 3:
      return form.whatsappIds.some((id) => voice || known.onlineIds.includes(id));
    case 4:
      return !isPaced(form) || (isWithin(least, 5, 600) && isWithin(most, numberOf(least), 600));
    case 5:
      return form.windowStart !== "" && form.windowStart < form.windowEnd;
    case 6:
      return isWithin(form.minHoursBetweenContacts, 0, 720);
    case 7:
      return known.confirmed && canBeSaved(form);
    default:
      return true;
  }
}

/** The record as the back end takes it. */
export function collectionCampaignBody(form: CollectionCampaignForm, filters: CampaignAudienceFilter) {
  const voice = form.channel === "voice";
  const { channel, whatsappIds, windowStart, windowEnd, ratePerMinute, excludeContactedToday } = form;
  return {
    type: "collection",
    channel,
    name: form.name.trim(),
    message: voice ? "Ligação automática (URA)" : form.message,
    whatsappIds,
    whatsappId: whatsappIds[0],
    distribution: voice ? "fixed" : form.distribution,
    windowStart,
    windowEnd,
    ratePerMinute,
    filters,
    ...(isPaced(form) && {
      intervalMinSeconds: numberOf(form.intervalMinSeconds),
      intervalMaxSeconds: numberOf(form.intervalMaxSeconds),
    }),
    rules: {
      excludeContactedToday,
      minHoursBetweenContacts: numberOf(form.minHoursBetweenContacts),
    },
  };
}
