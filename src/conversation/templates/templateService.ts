import { api, body, traceless } from "../../core/http/api";
import { beginSending } from "../messages/openMessages";
import type { MetaSession } from "./metaSession";
import type { MetaTemplate, TemplateSend } from "./metaTemplate";

export const pollEvery = 15_000;

/** Gives up before the next question, so that an unanswered one counts as failed. */
export const readMetaSession = (ticketId: number, signal: AbortSignal) =>
  api
    .get<MetaSession>(`/api/v1/messages/${ticketId}/meta-session`, { signal, timeout: pollEvery - 1000 })
    .then(body);

export const listMetaTemplates = (ticketId: number, signal: AbortSignal) =>
  api
    .get<{ templates?: MetaTemplate[] }>(`/api/v1/messages/${ticketId}/meta-templates`, { signal })
    .then(body)
    .then(({ templates }) => templates ?? []);

export async function sendMetaTemplate(ticketId: number, template: TemplateSend): Promise<void> {
  const noteSent = beginSending(ticketId);
  // The back end knows the sending by its `requestId`, and the dialog's own words lead to the history.
  await api.post(`/messages/${ticketId}/meta-template`, template, traceless);
  noteSent();
}
