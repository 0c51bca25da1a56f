import { identified } from "../../core/data/records";
import { api, body, longWork, outward, repeatable, traceless } from "../../core/http/api";
import type { Message } from "./message";
import type { MessagesPage } from "./messageFeed";
import { beginSending } from "./openMessages";

interface Page {
  /** From the newest backwards. */
  pageNumber: number;
  /** Only messages that hold this text. */
  q?: string;
}

/** One page of a conversation, or of whatever else `path` holds. */
export async function listMessages(
  path: number | string,
  params: Page,
  signal: AbortSignal,
): Promise<MessagesPage> {
  const address = typeof path === "number" ? `/messages/${path}` : path;
  const page = await api.get<MessagesPage>(address, { params, signal }).then(body);
  return { ...page, messages: identified(page.messages) };
}

/** What was said in a conversation with this text in it, the latest first. */
export async function searchTicketMessages(ticketId: number, searchParam: string, signal: AbortSignal) {
  const params = { pageNumber: 1, searchParam };
  const page = await api.get<MessagesPage>(`/messages/${ticketId}`, { params, signal }).then(body);
  return identified(page.messages)
    .filter((message) => message.body && !message.isDeleted)
    .reverse();
}

/** Longer than any gateway waits for the back end. */
const textTimeout = 90_000;

export const postText = (ticketId: number, text: string, quotedMsg: Message | null, config = {}) =>
  api.post(
    `/messages/${ticketId}`,
    { read: 1, fromMe: true, mediaUrl: "", body: text, quotedMsg },
    { ...config, timeout: textTimeout },
  );

interface Options {
  /** Hears the whole percent that has been sent. */
  onProgress?: (percent: number) => void;
  signal?: AbortSignal;
}

/** Sends files with the texts around them. The back end reads the fields in this order. */
export async function postFiles(
  ticketId: number,
  fields: [name: string, value: string | File][],
  { onProgress, signal }: Options = {},
): Promise<void> {
  const form = new FormData();
  for (const [name, value] of fields) form.append(name, value);
  const noteSent = beginSending(ticketId);
  await api.post(`/messages/${ticketId}`, form, {
    signal,
    onUploadProgress: ({ loaded, total }) => {
      if (total) onProgress?.(Math.round((100 * loaded) / total));
    },
  });
  noteSent();
}

export const reactToMessage = (id: number, emoji: string) =>
  api.post(`/messages/${id}/reactions`, { type: emoji }, repeatable);

export const editMessage = (id: number, text: string) => api.put(`/messages/${id}`, { body: text });

export const deleteMessage = (id: number) => api.delete(`/messages/${id}`, outward);

/** Sends a copy of a message to somebody else. */
export const forwardMessage = (messageId: number, recipient: { contactId: number; signMessage: boolean }) =>
  api.post("/message/forward", { messageId, ...recipient });

/** What the customer said in their last recording; nothing when it could not be understood. */
export const transcribeLastAudioOf = (ticketId: number): Promise<string | undefined> =>
  api
    .post<{ transcribedText?: string }>(
      `/isp-automation/tickets/${ticketId}/transcribe-last-audio`,
      undefined,
      { ...traceless, ...longWork },
    )
    .then(({ data }) => data.transcribedText);
