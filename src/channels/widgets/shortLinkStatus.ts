import { readNumber } from "../../core/kit/form/numberText";
import type { WebchatShortLink } from "./webchatService";

type Link = Pick<WebchatShortLink, "revokedAt" | "expiresAt" | "maxUses" | "uses">;

export function shortLinkStatusLabel({ revokedAt, expiresAt, maxUses, uses }: Link): string {
  if (revokedAt) return "Revogado";
  if (expiresAt && Date.parse(expiresAt) < Date.now()) return "Expirado";
  if (Number(maxUses) && Number(uses) >= Number(maxUses)) return "Esgotado";
  return "Ativo";
}

/** How long a link lasts, as it was typed: half an hour is "0,5". Whatever is no number stands for no end. */
export const typedHours = (text: string): number => Math.max(0, readNumber(text) ?? 0);

/** How often it can be used; whatever is no number stands for no limit. */
export const typedUses = (text: string): number | null => Math.trunc(typedHours(text)) || null;
