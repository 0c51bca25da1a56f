import { asFailure } from "../../core/http/failure";
import type { Sender } from "./sender";

/** What support needs to find out why a message did not leave; never its text, and nothing of the session. */
export function logSendFailure(sender: Sender, thrown: unknown, more: Record<string, unknown>): void {
  const { ticketId, ticketStatus, ticket, contact, user } = sender;
  const { response, code, message } = asFailure(thrown);
  const answer = response?.data as { message?: unknown; error?: unknown } | null | undefined;
  console.error("[Tarvix] Falha ao enviar mensagem", {
    ticketId,
    ticketStatus,
    ticketUuid: ticket.uuid,
    contactId: contact.id,
    whatsappId: ticket.whatsappId,
    operatorId: user.id,
    operatorEmail: user.email,
    operatorCompanyId: user.companyId,
    online: navigator.onLine,
    httpStatus: response?.status,
    apiMessage: answer?.message ?? answer?.error,
    errorCode: code,
    errorMessage: message,
    frontendVersion: import.meta.env.BUILD_VERSION || import.meta.env.VERSION || "unknown",
    ...more,
  });
}
