import { createHmac, timingSafeEqual } from "node:crypto";

const secret = "sandbox";

export interface TokenClaims {
  userId: number;
  companyId: number;
  /** Seconds since the epoch. */
  exp: number;
  /** Tells two tokens of the same second apart. */
  nonce: number;
}

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString("base64url");
const sign = (text: string) => createHmac("sha256", secret).update(text).digest("base64url");
let nonce = 0;

export function makeToken(userId: number, companyId: number, seconds: number): string {
  const claims: TokenClaims = {
    userId,
    companyId,
    exp: Math.floor(Date.now() / 1000) + seconds,
    nonce: ++nonce,
  };
  const content = `${encode({ alg: "HS256", typ: "JWT" })}.${encode(claims)}`;
  return `${content}.${sign(content)}`;
}

/** The token's claims while it is good. */
export function readToken(token: string | undefined): TokenClaims | undefined {
  const [head, payload, signature] = token?.split(".") ?? [];
  if (!head || !payload || !signature) return undefined;
  const expected = Buffer.from(sign(`${head}.${payload}`));
  const given = Buffer.from(signature);
  if (expected.length !== given.length || !timingSafeEqual(expected, given)) return undefined;
  const claims = JSON.parse(Buffer.from(payload, "base64url").toString()) as TokenClaims;
  return claims.exp * 1000 > Date.now() ? claims : undefined;
}
