import { copyToClipboard } from "../../core/browser/copyToClipboard";
import { formatDateTime } from "../../core/format/dates";
import type { Whatsapp } from "./whatsapp";

/** A number with its country's as "+55 (11) 95555-0000"; any other stays as it is written. */
export function formatConnectionNumber(number: string | null | undefined): string {
  const written = String(number ?? "");
  const digits = written.replace(/\D/g, "");
  if (digits.length !== 12 && digits.length !== 13) return written;
  return digits.replace(/^(\d{2})(\d{2})(\d{4,5})(\d{4})$/, "+$1 ($2) $3-$4");
}

/** What a connection or another channel is called. */
export const shownName = (name: string | null | undefined): string => name?.trim() || "Sem nome";

/** A connection in a list of several: its name, and its number when it has one. */
export const numbered = ({ name, number }: Pick<Whatsapp, "name" | "number">): string =>
  shownName(name) + (number ? ` · ${formatConnectionNumber(number)}` : "");

export const formatConnectionDate = (at: string | null | undefined) => formatDateTime(at, "Sem registro");

/** In groups of four, as the telephone asks for it. */
export const formatPairingCode = (code: string | null | undefined): string =>
  (code ?? "")
    .replace(/[^A-Za-z0-9]/g, "")
    .match(/.{1,4}/g)
    ?.join("-") ?? "";

export const copyLinkToClipboard = (link: string) => copyToClipboard(link, { said: "Copiado." });
