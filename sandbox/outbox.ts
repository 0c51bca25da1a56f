import { clientUrl } from "./clientUrl";

interface Mail {
  to: string;
  subject: string;
  /** What the e-mail asks its reader to type. */
  code?: string;
  /** Where its button leads. */
  link?: string;
  sentAt: string;
}

const sent: Mail[] = [];

/** "Sends" an e-mail: the console shows it to whoever tries the client, and stories ask for it. */
export function sendMail(mail: { to: string; subject: string; code?: string; path?: string }): void {
  const { path, ...rest } = mail;
  const link = path && clientUrl + path;
  sent.push({ ...rest, ...(link && { link }), sentAt: new Date().toISOString() });
  if (sent.length > 500) sent.shift();
  console.log(`  E-mail para ${mail.to}: ${mail.subject} ${mail.code ?? ""} ${link ?? ""}`);
}

/** The latest first. */
export function mailTo(address: string): Mail[] {
  return sent.filter(({ to }) => to === address.trim().toLowerCase()).reverse();
}
