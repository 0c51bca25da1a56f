/**
 * Turns the status of a release on trust into the sentence the agent reads; a missing or unlisted
 * status gets the general text about an unfinished consultation, so the result is never empty.
 */
const lines: Record<string, string | undefined> = {
  UNLOCKED: "O ERP confirmou a liberação.",
  NOT_ELIGIBLE: "O ERP não autorizou esta liberação.",
  NOT_SUSPENDED: "O contrato não está suspenso por motivo financeiro.",
  ALREADY_UNLOCKED: "Já existe uma liberação registrada no ERP. Não foi repetida.",
  CANCELLED: "Solicitação cancelada. Nenhum desbloqueio enviado.",
  UNKNOWN: "Resultado não confirmado. Não repita: confira no ERP antes de uma nova solicitação.",
  UNSUPPORTED: "A integração não oferece esta ação com segurança.",
};

/** How a release on trust ended. */
export const unlockResult = (status = ""): string =>
  lines[status] ?? "Não foi possível concluir a consulta. Confira a integração.";
