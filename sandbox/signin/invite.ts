import { randomUUID } from "node:crypto";
import { sendMail } from "../outbox";

/** What was e-mailed to an address to prove that its reader asks. */
export const recoveryCodes = new Map<string, string>();

/** E-mails a new member of staff the link under which they choose their password. */
export function invite(address: string): void {
  const token = randomUUID();
  recoveryCodes.set(address, token);
  const link = new URLSearchParams({ email: address, token, mode: "invitation" });
  sendMail({ to: address, subject: "Convite para o VeloraRare", path: `/forgetpsw#${link}` });
}
