import { createHash } from "node:crypto";
import { parameterOf } from "./sipMessage";

const md5 = (text: string) => createHash("md5").update(text).digest("hex");

/** What stands for a password where the password itself isn't told. */
export const digestHash = (username: string, realm: string, secret: string) =>
  md5(`${username}:${realm}:${secret}`);

/** Whether the credentials of a request were made from this password. */
export function isGenuine(credentials: string, method: string, realm: string, secret: string): boolean {
  const read = (name: string) => parameterOf(credentials, name);
  const hash = digestHash(read("username"), realm, secret);
  const call = md5(`${method}:${read("uri")}`);
  const parts = read("qop") ? [read("nonce"), read("nc"), read("cnonce"), read("qop")] : [read("nonce")];
  return read("response") === md5([hash, ...parts, call].join(":"));
}
