/*
 * Defines the form of a campaign, how a stored campaign turns into form values, and when it may
 * still be changed. The dialog uses the lock to disable fields, and saving uses it again on a
 * freshly read campaign, so both follow one rule. Empty messages pass the schema; whether a
 * planned campaign says something is checked on saving.
 */
import dayjs from "dayjs";
import { z } from "zod";
import { numericId } from "../../core/data/records";
import { toDateTimeInputValue } from "../../core/format/dates";
import type { FileValue } from "../../core/kit/form/FormFile";
import { shortText } from "../../core/kit/form/shortText";
import type { Campaign } from "../campaign";

/**
 * The literal types let names such as `message${number}` be checked against the form's fields. A
 * further number needs its two fields in the schema and in campaignValues.
 */
export const messageNumbers = [1, 2, 3, 4, 5] as const;
export type MessageNumber = (typeof messageNumbers)[number];

const text = z.string();
const id = z.number().nullable();

export const campaignSchema = z.object({
  name: shortText(2, 50),
  contactListId: id,
  tagListId: id.or(z.literal("Nenhuma")),
  whatsappId: id,
  fileListId: id,
  /** "2026-05-07T21:05", in the browser's time zone. */
  scheduledAt: text,
  message1: text,
  message2: text,
  message3: text,
  message4: text,
  message5: text,
  confirmationMessage1: text,
  confirmationMessage2: text,
  confirmationMessage3: text,
  confirmationMessage4: text,
  confirmationMessage5: text,
  media: z.custom<FileValue>(),
});

export type CampaignValues = z.infer<typeof campaignSchema>;

/**
 * Without a campaign this gives the values of an empty form. The default tag "Nenhuma" stands in
 * only for undefined, not for null.
 */
export const campaignValues = ({
  tagListId = "Nenhuma",
  ...campaign
}: Partial<Campaign> = {}): CampaignValues => ({
  name: campaign.name ?? "",
  contactListId: numericId(campaign.contactListId) ?? null,
  tagListId: tagListId === "Nenhuma" ? tagListId : (numericId(tagListId) ?? null),
  whatsappId: numericId(campaign.whatsappId) ?? null,
  fileListId: numericId(campaign.fileListId) ?? null,
  scheduledAt: toDateTimeInputValue(campaign.scheduledAt),
  message1: campaign.message1 ?? "",
  message2: campaign.message2 ?? "",
  message3: campaign.message3 ?? "",
  message4: campaign.message4 ?? "",
  message5: campaign.message5 ?? "",
  confirmationMessage1: campaign.confirmationMessage1 ?? "",
  confirmationMessage2: campaign.confirmationMessage2 ?? "",
  confirmationMessage3: campaign.confirmationMessage3 ?? "",
  confirmationMessage4: campaign.confirmationMessage4 ?? "",
  confirmationMessage5: campaign.confirmationMessage5 ?? "",
  media: campaign.mediaName ?? null,
});

/** What of a stored campaign may still be changed. */
interface CampaignLock {
  /** Everything: it neither runs nor is about to. */
  editable: boolean;
  /** What it says, also after it was stopped. */
  messages: boolean;
}

/** A planned campaign is left alone from two hours before its start. */
export function campaignLock(
  campaign: Pick<Campaign, "status" | "scheduledAt"> | undefined,
  now: number,
): CampaignLock {
  const { status = "INATIVA", scheduledAt } = campaign ?? {};
  // diff cuts off the fraction: 1 h 59 min counts as 1 and is locked, exactly 2 h counts as 2 and
  // is open. A start in the past gives zero or less and is locked too.
  const planned = status === "PROGRAMADA" && Boolean(scheduledAt) && dayjs(scheduledAt).diff(now, "hour") > 1;
  const editable = status === "INATIVA" || planned;
  // Editable implies messages, so checking messages alone tells whether anything can be saved.
  return { editable, messages: editable || status === "CANCELADA" };
}
