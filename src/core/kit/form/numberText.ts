import { formatNumber } from "../../format/numbers";

/**
 * The number that a text stands for, as Brazilians write it ("1.500,50"); null for none. A single point before
 * one or two digits at the end separates cents too, as one after nothing but a zero does: so other programs write.
 */
export function readNumber(text: string, places = 10): number | null {
  const written = text.replace(/[^\d,.-]/g, "");
  const plain = /^-?(\d*\.\d{1,2}|0?\.\d+)$/.test(written)
    ? written
    : written.replaceAll(".", "").replace(",", ".");
  return /\d/.test(plain) && Number.isFinite(Number(plain)) ? Number(Number(plain).toFixed(places)) : null;
}

/** Writes a number into a field, with so many places behind the comma, or else bare: a port has no points. */
export function writeNumber(value: number | null | undefined, places?: number): string {
  if (value === null || value === undefined) return "";
  return places === undefined ? String(value).replace(".", ",") : formatNumber(value, places);
}
