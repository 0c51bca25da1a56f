import { z } from "zod";

/** Puts digits into "HH:MM" while they are typed. An hour can't begin with 3 to 9: "830" is half past eight. */
export function typedTime(text: string): string {
  const digits = text.replace(/\D/g, "").replace(/^(?=[3-9])/, "0");
  return digits.length > 2 ? `${digits.slice(0, 2)}:${digits.slice(2, 4)}` : digits;
}

/** What a full hour leaves out. */
export const finishedTime = (text: string) => (/^\d{2}$/.test(text) ? `${text}:00` : text);

/** The rule for a time field that may stay empty. */
export const timeRule = z.string().regex(/^$|^([01]\d|2[0-3]):[0-5]\d$/, "Hora inválida");
