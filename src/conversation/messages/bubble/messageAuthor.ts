import type { Message } from "../message";

/** Who on the company's side wrote a message, also when only its signature tells. */
export function messageAuthor({ authorType, authorName, automationFlowName, body }: Message): string {
  if (authorType === "AUTOMACAO") return `Automação · ${automationFlowName || "Fluxo automático"}`;
  if (authorType === "OPERADOR") return authorName || "Operador";
  return /^\*([^*\r\n]{2,60}):\*/.exec(body ?? "")?.[1] ?? "Mensagem enviada";
}
