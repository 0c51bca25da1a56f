import { api } from "../../core/http/api";
import type { Message } from "../messages/message";

export const postText = (ticketId: number, body: string, quotedMsg: Message | null) =>
  api.post(`/messages/${ticketId}`, { read: 1, fromMe: true, mediaUrl: "", body, quotedMsg });

interface Options {
  /** Hears the whole percent that has been sent. */
  onProgress?: (percent: number) => void;
  signal?: AbortSignal;
}

/** Sends files with the texts around them. The back end reads the fields in this order. */
export function postFiles(
  ticketId: number,
  fields: [name: string, value: string | File][],
  { onProgress, signal }: Options = {},
) {
  const form = new FormData();
  for (const [name, value] of fields) form.append(name, value);
  return api.post(`/messages/${ticketId}`, form, {
    ...(signal && { signal }),
    onUploadProgress: ({ loaded, total }) => {
      if (total) onProgress?.(Math.round((100 * loaded) / total));
    },
  });
}
