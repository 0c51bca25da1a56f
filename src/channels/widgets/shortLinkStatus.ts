import type { WebchatShortLink } from "./webchatService";

type Link = Pick<WebchatShortLink, "revokedAt" | "expiresAt" | "maxUses" | "uses">;

export function shortLinkStatusLabel({ revokedAt, expiresAt, maxUses, uses }: Link): string {
  if (revokedAt) return "Revogado";
  if (expiresAt && Date.parse(expiresAt) < Date.now()) return "Expirado";
  if (maxUses && uses >= maxUses) return "Esgotado";
  return "Ativo";
}

/** A limit as it was typed; whatever is no number stands for none. */
export const typedLimit = (text: string): number => Math.max(0, Math.trunc(Number(text))) || 0;
