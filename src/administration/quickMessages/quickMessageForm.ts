import { z } from "zod";
import { isSet } from "../../core/data/isSet";
import { t } from "../../core/i18n/t";
import type { FileValue } from "../../core/kit/form/FormFile";
import { type QuickMessage, storedName } from "./quickMessage";
import type { useQuickMessages } from "./useQuickMessages";

const required = () => z.string().regex(/\S/, { error: () => t("quickMessages.validation.required") });

export const quickMessageSchema = z.object({
  category: required(),
  shortcode: required(),
  geral: z.boolean(),
  message: required(),
  editBeforeSend: z.boolean(),
  file: z.custom<FileValue>(),
});

type QuickMessageValues = z.infer<typeof quickMessageSchema>;

export const quickMessageValues = (reply: QuickMessage | undefined): QuickMessageValues => ({
  category: reply?.category || "Geral",
  shortcode: reply?.shortcode ?? "",
  geral: isSet(reply?.geral),
  message: reply?.message ?? "",
  editBeforeSend: isSet(reply?.editBeforeSend),
  file: (reply?.mediaPath && (reply.mediaName || storedName(reply.mediaPath))) || null,
});

/**
 * Saves a reply and then sends its file. The record names the file before it is there; when it can't be sent, the
 * reply gets back what it had before.
 */
export async function saveQuickMessage(
  service: Pick<ReturnType<typeof useQuickMessages>, "find" | "save" | "update" | "upload">,
  { file, ...fields }: QuickMessageValues,
  former: QuickMessage | undefined,
  keep: (reply: QuickMessage) => QuickMessage,
): Promise<void> {
  const chosen = file instanceof File ? file : undefined;
  const sent = (mediaPath: string | null) =>
    ({ status: true, ...former, ...fields, isMedia: true, mediaPath }) as const;
  const before = storedName(former?.mediaPath);
  const body = sent(chosen ? storedName(chosen.name) : before);
  if (former) await service.update(former.id, body);
  const { id } = former ?? keep(await service.save(body));
  if (!chosen) return;
  try {
    await service.upload(id, chosen);
  } catch (failure) {
    // Sending a file takes its time: the rest may be a colleague's by now.
    const putBack = async () =>
      service.update(id, { ...(await service.find(id)), isMedia: true, mediaPath: before });
    await putBack().catch(() => undefined);
    keep({ ...former, ...fields, id, mediaPath: former?.mediaPath ?? null });
    throw failure;
  }
}
