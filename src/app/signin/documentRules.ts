import { digitsOnly } from "./masks";

const sameDigits = /^(\d)\1*$/;

/** The sum of the first digits, each times its weight. */
function weigh(digits: string, weights: number[]): number {
  return weights.reduce((sum, weight, place) => sum + weight * Number(digits[place]), 0);
}

const down = (from: number) => Array.from({ length: from - 1 }, (_, place) => from - place);

export function isValidCpf(value: string | null | undefined): boolean {
  const digits = digitsOnly(value);
  if (digits.length !== 11 || sameDigits.test(digits)) return false;
  return [9, 10].every((place) => {
    const check = ((weigh(digits, down(place + 1)) * 10) % 11) % 10;
    return check === Number(digits[place]);
  });
}

export function isValidCnpj(value: string | null | undefined): boolean {
  const digits = digitsOnly(value);
  if (digits.length !== 14 || sameDigits.test(digits)) return false;
  return [12, 13].every((place) => {
    const rest = weigh(digits, [...down(place - 7), ...down(9)]) % 11;
    return (rest < 2 ? 0 : 11 - rest) === Number(digits[place]);
  });
}

/** A number with its area code; mobile numbers have a ninth digit that is always a 9. */
export function isValidBrazilPhone(value: string | null | undefined): boolean {
  const digits = digitsOnly(value).replace(/^55(?=\d{10,11}$)/, "");
  return /^(1[1-9]|[2-9]\d)(\d{8}|9\d{8})$/.test(digits);
}
