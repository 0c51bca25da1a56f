/*
 * Ties a queue record to its dialog form: queueValues turns a record, or none, into complete field
 * values, queueModalSchema checks them, and storeQueue writes them back. The file travels in the
 * same form but is sent by a request of its own, after the queue has an id.
 */
import { z } from "zod";
import { numericId } from "../../core/data/records";
import type { FileValue } from "../../core/kit/form/FormFile";
import { shortText } from "../../core/kit/form/shortText";
import { serviceHoursDay, storedServiceHours } from "../serviceHours/serviceHours";
import type { Queue } from "./queue";
import { saveQueue, uploadQueueFile } from "./queueService";

/**
 * None is written differently in the two links: an empty text for integrationId, null for
 * promptId. The file has no check of its own, z.custom without a function accepts whatever it
 * gets.
 */
export const queueModalSchema = z.object({
  name: shortText(2, 50),
  color: shortText(3, 9),
  orderQueue: z.string(),
  integrationId: z.number().or(z.literal("")),
  promptId: z.number().nullable(),
  greetingMessage: z.string(),
  outOfHoursMessage: z.string(),
  allowAutomationOutsideHours: z.boolean(),
  showOutOfHoursOnlyOnHumanRequest: z.boolean(),
  linkToGroup: z.boolean(),
  schedules: z.array(serviceHoursDay),
  file: z.custom<FileValue>(),
});

export type QueueValues = z.infer<typeof queueModalSchema>;

/**
 * Missing switches differ by field: the two about hours count as on unless stored as false,
 * linkToGroup is off unless stored as true. A stored file appears as its name or path, a text.
 */
export const queueValues = (queue: Queue | undefined): QueueValues => ({
  name: queue?.name ?? "",
  color: queue?.color ?? "",
  orderQueue: String(queue?.orderQueue ?? ""),
  // Ids may come as texts, which the form would refuse without a word.
  integrationId: numericId(queue?.integrationId) ?? "",
  promptId: numericId(queue?.promptId) ?? null,
  greetingMessage: queue?.greetingMessage ?? "",
  outOfHoursMessage: queue?.outOfHoursMessage ?? "",
  allowAutomationOutsideHours: queue?.allowAutomationOutsideHours !== false,
  showOutOfHoursOnlyOnHumanRequest: queue?.showOutOfHoursOnlyOnHumanRequest !== false,
  linkToGroup: queue?.linkToGroup === true,
  schedules: storedServiceHours(queue?.schedules),
  file: (queue?.mediaPath && (queue.mediaName || queue.mediaPath)) || null,
});

/** Saves the queue as it was read, with the form's fields over it, and then its file. */
export async function storeQueue(
  { file, ...fields }: QueueValues,
  queue: Queue | undefined,
  keep: (queue: Queue) => Queue,
): Promise<void> {
  // Saving comes first because a new queue gets its id only here. When the upload fails
  // afterwards, the queue is stored already and keep has received it.
  const saved = keep(await saveQueue({ ...queue, ...fields }));
  // A text here names the file that is stored already, and null means none; neither is uploaded.
  if (file instanceof File) await uploadQueueFile(saved.id, file);
}
