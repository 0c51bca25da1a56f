/*
 * Fixes the clock, so that a single second on either side of it decides.
 */
import { expect, test } from "vitest";
import { isTokenExpired } from "./tokenExpiry";

const now = 1_800_000_000_000;
/**
 * Only the middle part is read, so the other two can be any text.
 */
const withClaims = (claims: unknown) => `x.${Buffer.from(JSON.stringify(claims)).toString("base64url")}.x`;

test.each([
  [withClaims({ exp: now / 1000 + 1, name: "João ÿ>?" }), false],
  [withClaims({ exp: now / 1000 - 1 }), true],
  [withClaims({ userId: 1 }), true],
  ["no token", true],
  ["", true],
])("%s has run out: %s", (token, expired) => {
  expect(isTokenExpired(token, now)).toBe(expired);
});
