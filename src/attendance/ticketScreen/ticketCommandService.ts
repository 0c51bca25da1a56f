import { api, body } from "../../core/http/api";
import type { Ticket, TicketStatus } from "../tickets/ticket";

export interface AssumeResult {
  ticket?: Ticket;
  /** "failed": the conversation was taken, but the greeting did not reach the customer. */
  notificationStatus?: "failed" | (string & {});
}

/** "notify" greets the customer in the agent's name; "silent" sends nothing. */
export type AssumeMode = "notify" | "silent";

export const assumeTicket = (
  id: number,
  mode: AssumeMode,
  retryNotification: boolean,
): Promise<AssumeResult> => api.post(`/tickets/${id}/assume`, { mode, retryNotification }).then(body);

/** Opens a closed conversation again, or gives it back to the queue; its automation stays as it is. */
export function changeTicketStatus(
  {
    id,
    useIntegration,
    promptId,
    integrationId,
  }: Pick<Ticket, "id"> & Partial<Pick<Ticket, "useIntegration" | "promptId" | "integrationId">>,
  status: Exclude<TicketStatus, "closed">,
  userId: number | null,
): Promise<unknown> {
  return api.put(`/tickets/${id}`, { status, userId, useIntegration, promptId, integrationId });
}

/** Closes a conversation, and puts it into a stage of the sales pipelines when one is given. */
export function finishTicket(id: number, userId: number | null, stageId: string): Promise<unknown> {
  return api.put(`/tickets/${id}`, {
    status: "closed",
    userId,
    useIntegration: false,
    promptId: false,
    integrationId: false,
    crmDealStageId: stageId || null,
    closureReason: stageId
      ? "Finalizado pelo painel e enviado ao CRM"
      : "Finalizado pelo painel sem inserir no CRM",
  });
}

export const deleteTicket = (id: number): Promise<unknown> => api.delete(`/tickets/${id}`);

/** Rings the agent's own extension first, then the customer. */
export const callCustomer = (id: number): Promise<{ message?: string }> =>
  api.post(`/telephony/tickets/${id}/call`, {}).then(body);
