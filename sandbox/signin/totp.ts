/*
 * Makes secrets in base32 and the six-digit codes that follow from them and the time. `totpCode`
 * counts the 30-second steps since the epoch and signs that count with the decoded secret;
 * `isTotpCode` repeats this for the neighbouring steps.
 */
import { createHmac, randomBytes } from "node:crypto";

const alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZ234567";
const stepSeconds = 30;

function decodeSecret(secret: string): Buffer {
  let bits = "";
  for (const letter of secret.toUpperCase().replace(/[\s=]/g, "")) {
    // Five bits for each letter, leading zeros included: "B" is 00001. Without the padding all
    // later bits would shift.
    bits += alphabet.indexOf(letter).toString(2).padStart(5, "0");
  }
  // Takes whole bytes only; fewer than eight bits left at the end are dropped.
  return Buffer.from(bits.match(/.{8}/g)?.map((byte) => Number.parseInt(byte, 2)) ?? []);
}

export function newTotpSecret(): string {
  // 256 is a multiple of 32, so the remainder favours no letter.
  return Array.from(randomBytes(32), (byte) => alphabet[byte % 32]).join("");
}

/** The six digits that an authenticator shows at this moment (RFC 6238). */
export function totpCode(secret: string, at = Date.now()): string {
  const counter = Buffer.alloc(8);
  counter.writeBigUInt64BE(BigInt(Math.floor(at / 1000 / stepSeconds)));
  const digest = createHmac("sha1", decodeSecret(secret)).update(counter).digest();
  // The last four bits choose a place from 0 to 15, so the four bytes read there stay within the
  // 20 of the digest.
  const offset = digest.readUInt8(digest.length - 1) & 15;
  const number = (digest.readUInt32BE(offset) & 0x7fffffff) % 1_000_000;
  return String(number).padStart(6, "0");
}

/** A telephone's clock may be one step before or behind. */
export function isTotpCode(secret: string, code: string, at = Date.now()): boolean {
  return [-1, 0, 1].some((step) => totpCode(secret, at + step * stepSeconds * 1000) === code);
}
