import { z } from "zod";
import { shortText } from "../../core/kit/form/shortText";
import { integrationTypes, type QueueIntegration, type QueueIntegrationType } from "./queueIntegration";
import { sendQueueIntegration } from "./queueIntegrationService";

const types = Object.keys(integrationTypes) as QueueIntegrationType[];

/** What a record of each type can't do without, beside its name. */
export const neededFields = {
  dialogflow: ["language"],
  n8n: ["urlN8N"],
  webhook: ["urlN8N"],
  typebot: ["urlN8N", "typebotSlug"],
} as const satisfies Record<QueueIntegrationType, string[]>;

export const queueIntegrationSchema = z
  .object({
    type: z.enum(types),
    name: shortText(2, 50),
    projectName: z.string(),
    language: z.string(),
    jsonContent: z.string(),
    // Copied addresses often bring a blank along.
    urlN8N: z.string().trim(),
    typebotSlug: z.string().trim(),
    typebotExpires: z.string(),
    typebotDelayMessage: z.string(),
    typebotKeywordFinish: z.string(),
    typebotKeywordRestart: z.string(),
    typebotUnknownMessage: z.string(),
    typebotRestartMessage: z.string(),
  })
  .superRefine(
    (values, { addIssue }) => {
      for (const name of neededFields[values.type]) {
        if (!values[name].trim()) addIssue({ code: "custom", path: [name], message: "Required" });
      }
    },
    // All that is missing shows at once, also while the name is wrong.
    { when: () => true },
  );

export type QueueIntegrationValues = z.infer<typeof queueIntegrationSchema>;

/** The form of a record, or of a new one. Stored credentials stay out of it. */
export const queueIntegrationValues = (record?: QueueIntegration): QueueIntegrationValues => ({
  type: record?.type ?? "dialogflow",
  name: record?.name ?? "",
  projectName: record?.projectName ?? "",
  language: record?.language ?? "",
  jsonContent: "",
  urlN8N: record?.urlN8N ?? "",
  typebotSlug: record?.typebotSlug ?? "",
  typebotExpires: String(record?.typebotExpires ?? ""),
  typebotDelayMessage: String(record ? (record.typebotDelayMessage ?? "") : 1000),
  typebotKeywordFinish: record?.typebotKeywordFinish ?? "",
  typebotKeywordRestart: record?.typebotKeywordRestart ?? "",
  typebotUnknownMessage: record?.typebotUnknownMessage ?? "",
  typebotRestartMessage: record?.typebotRestartMessage ?? "",
});

/** The credentials that were typed, else the stored ones. */
export const credentialsOf = (values: QueueIntegrationValues, record?: QueueIntegration): string =>
  values.jsonContent || (record?.jsonContent ?? "");

/** Saves the record as it was read, with the form over it. */
export function saveQueueIntegration(values: QueueIntegrationValues, record?: QueueIntegration) {
  // What a bot never had stays away: an empty text is no number of minutes.
  const typed = Object.entries(values).filter(
    ([name, value]) => value || !name.startsWith("typebot") || record?.[name as keyof QueueIntegration],
  );
  return sendQueueIntegration({
    ...record,
    ...Object.fromEntries(typed),
    jsonContent: credentialsOf(values, record),
    ...(values.type !== "dialogflow" && { projectName: values.name }),
  });
}
