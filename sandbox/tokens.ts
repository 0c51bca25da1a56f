import { createHmac, timingSafeEqual } from "node:crypto";

const secret = "sandbox";

interface TokenClaims {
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

const expired = new Map<number, number>();

/** The tokens that this company's people hold run out now. What their browsers keep to get new ones stays good. */
export function expireTokens(companyId: number): void {
  expired.set(companyId, nonce);
}

/** The claims of a token that comes with a request or a realtime connection. */
export function readBearer(token: string | undefined): TokenClaims | undefined {
  const claims = readToken(token);
  return claims && claims.nonce > (expired.get(claims.companyId) ?? 0) ? claims : undefined;
}
