import type { Ticket } from "../../attendance/tickets/ticket";
import { isOfficialConnection } from "../../channels/connections/connectionProvider";

/** The official interface's service window, which a customer's message opens for a day. */
export interface MetaSession {
  /** The window's rules hold for this conversation. */
  applicable: boolean;
  /** The window is open: free text may be sent. */
  freeformAllowed: boolean;
  remainingSeconds: number;
  /** A template may cost something, which has to be confirmed. */
  requireCostConfirmation: boolean;
}

export const isOfficial = ({ whatsapp }: Ticket): boolean => isOfficialConnection(whatsapp ?? {});

/** Other channels know no such window; older tickets don't name theirs. */
export const mayHaveWindow = ({ id, channelType }: Ticket): boolean =>
  Boolean(id) && (!channelType || channelType === "whatsapp");

export const blocksFreeText = ({ applicable, freeformAllowed }: MetaSession): boolean =>
  applicable && !freeformAllowed;

export function windowText({ freeformAllowed, remainingSeconds }: MetaSession): string {
  if (!freeformAllowed) return "Janela WhatsApp encerrada — envie um template aprovado para continuar.";
  const minutes = Math.floor(remainingSeconds / 60);
  return `Janela WhatsApp aberta — ${Math.floor(minutes / 60)}h ${minutes % 60}min restantes.`;
}
