import { fillPattern } from "../../core/format/fillPattern";
import { digitsOf } from "./contactDisplay";
import { countryDialCodes } from "./countryDialCodes";

/** How people of some countries write their numbers; "0" stands for a digit. */
const masks: Record<string, string> = {
  "+55": "(00) 00000-0000",
  "+1": "(000) 000-0000",
  "+44": "0000 000000",
  "+351": "000 000 000",
  "+34": "000 00 00 00",
};
const plainMask = "0".repeat(15);

const placesOf = (mask: string) => mask.replace(/[^0]/g, "").length;

/** Groups and the website's visitors have an address in place of a number. Nobody can type one. */
export const isChatAddress = (number: string) => /[@:]/.test(number);

/** Which country a whole number belongs to, and what remains of it there. */
export function splitNumber(value: string): { code: string | undefined; local: string } {
  const country = countryDialCodes.find(({ code }) => value.startsWith(code.slice(1)));
  return { code: country?.code, local: digitsOf(country ? value.slice(country.code.length - 1) : value) };
}

/** A number in its country's shape. One that has more digits than fit is shown as it is. */
export function formatLocal(code: string, local: string): string {
  const mask = masks[code] ?? plainMask;
  return local.length > placesOf(mask) ? local : fillPattern(mask, local);
}

/** The digits that a field holds after typing: once its country's places are full, more change nothing. */
export function typedLocal(code: string, held: string, text: string): string {
  const digits = digitsOf(text);
  const most = Math.max(placesOf(masks[code] ?? plainMask), held.length);
  return digits.length > most && held.length === most ? held : digits.slice(0, most);
}

/** A pasted number that brings its country with it, as whole digits. */
export function pastedNumber(code: string, text: string): string | undefined {
  const digits = digitsOf(text);
  const whole = text.trim().startsWith("+") || digits.length > placesOf(masks[code] ?? plainMask);
  return whole && splitNumber(digits).code ? digits : undefined;
}
