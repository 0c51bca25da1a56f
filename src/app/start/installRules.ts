const dismissedKey = "tarvix:pwa-install-dismissed-at";
const installedKey = "tarvix:pwa-installed";
const week = 7 * 24 * 60 * 60 * 1000;

export function isIosDevice({ userAgent, platform, maxTouchPoints } = navigator): boolean {
  // Newer tablets say that they are desktop computers.
  return /iPad|iPhone|iPod/.test(userAgent) || (platform === "MacIntel" && maxTouchPoints > 1);
}

export function isStandalone(): boolean {
  const { standalone } = navigator as { standalone?: boolean };
  return Boolean(standalone) || matchMedia("(display-mode: standalone)").matches;
}

export const isInstalled = () => localStorage.getItem(installedKey) === "true";
export const noteInstalled = () => localStorage.setItem(installedKey, "true");
export const noteDismissed = () => localStorage.setItem(dismissedKey, String(Date.now()));

/** Only telephones and tablets are asked, not in the widget of other sites, and once a week at most. */
export function mayOfferInstall(): boolean {
  if (location.pathname.startsWith("/webchat/")) return false;
  const handheld = matchMedia("(max-width: 1024px)").matches || matchMedia("(pointer: coarse)").matches;
  const dismissedAt = Number(localStorage.getItem(dismissedKey)) || 0;
  return handheld && !isStandalone() && (dismissedAt === 0 || Date.now() - dismissedAt >= week);
}
