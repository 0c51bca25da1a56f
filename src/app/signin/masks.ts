import { fillPattern } from "../../core/format/fillPattern";

export function digitsOnly(text: string | null | undefined): string {
  return (text ?? "").replace(/\D/g, "");
}

/** A CPF, or with more than its 11 digits a CNPJ, while it is being typed. */
export function formatDocumentMask(value: string | null | undefined): string {
  const digits = digitsOnly(value).slice(0, 14);
  return fillPattern(digits.length <= 11 ? "000.000.000-00" : "00.000.000/0000-00", digits);
}

/** A telephone number with its area code, while it is being typed. */
export function formatPhoneMask(value: string | null | undefined): string {
  const digits = digitsOnly(value).slice(0, 11);
  if (digits.length <= 2) return digits;
  return fillPattern(digits.length <= 10 ? "(00) 0000-0000" : "(00) 00000-0000", digits);
}

/** What a field of digits holds after a change of its text: once it is full, further typing changes nothing. */
export function keepDigits(held: string, text: string, most: number): string {
  const digits = digitsOnly(text);
  return digits.length > most && held.length === most ? held : digits.slice(0, most);
}

/** A pasted or filled-in number may bring Brazil's country code, which must not push its last digits out. */
export function keepPhoneDigits(held: string, text: string): string {
  const digits = digitsOnly(text);
  const withCountry = held.length < 11 && digits.length > 11 && digits.startsWith("55");
  return keepDigits(held, withCountry ? digits.slice(2) : digits, 11);
}
