import type { User } from "../session/user";

/** Opens the agent's dialer with these digits; answers whether it did. */
type OpenDialer = (digits: string) => boolean;

/** The dialer of the softphone that is ready to call, and whose it is. One for the whole page. */
let bridge: { scope: string; open: OpenDialer } | null = null;
const subscribers = new Set<() => void>();

/** A softphone serves only screens of the same company and user. */
export function softphoneScope(user: Partial<User> | null | undefined): string | undefined {
  return user?.companyId && user.id ? `${user.companyId}:${user.id}` : undefined;
}

/** The digits of a number written the usual ways; a text with anything else in it is no number. */
export function softphoneDialDigits(text: string): string {
  return /^\s*\+?[\d\s()-]*$/.test(text) ? text.replace(/\D/g, "") : "";
}

export function notifySoftphoneDialSubscribers(): void {
  for (const subscriber of [...subscribers]) subscriber();
}

/** Offers a dialer to every screen. The release takes back this one only, never one that followed it. */
export function publishSoftphoneDialBridge(scope: string | null | undefined, open: OpenDialer): () => void {
  if (!scope) return () => undefined;
  const own = { scope, open };
  bridge = own;
  notifySoftphoneDialSubscribers();
  return () => {
    if (bridge !== own) return;
    bridge = null;
    notifySoftphoneDialSubscribers();
  };
}

export function isSoftphoneDialAvailable(scope: string | null | undefined): boolean {
  return Boolean(scope) && bridge?.scope === scope;
}

export function subscribeSoftphoneDial(subscriber: () => void): () => void {
  subscribers.add(subscriber);
  return () => {
    subscribers.delete(subscriber);
  };
}

/** Hands a number to the softphone. False means that nothing happened. */
export function dialWithSoftphone(scope: string | null | undefined, phone: string): boolean {
  const digits = softphoneDialDigits(phone);
  if (!bridge || !isSoftphoneDialAvailable(scope) || digits.length < 8 || digits.length > 15) return false;
  return bridge.open(digits) === true;
}
