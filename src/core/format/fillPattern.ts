/** Puts the digits, as far as there are any, in the places of "0" in a pattern such as "(00) 00000-0000". */
export function fillPattern(pattern: string, digits: string): string {
  let shown = "";
  let next = 0;
  for (const character of pattern) {
    if (next === digits.length) break;
    shown += character === "0" ? digits[next++] : character;
  }
  return shown;
}
