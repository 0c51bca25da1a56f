import "../core/theme/theme.css";
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import { claimDrafts } from "../conversation/composer/claimDrafts";
import { beginFetching } from "../core/browser/fetchLater";
import { finishYears } from "../core/browser/finishYears";
import { keepNumbers } from "../core/browser/keepNumbers";
import { askBeforeLeaving } from "../core/browser/reloadGuard";
import { watchWayBack } from "../core/browser/wayBack";
import { readStoredToken } from "../core/http/storedToken";
import { startTranslations } from "../core/i18n/startTranslations";
import { sessionStore } from "../core/session/sessionStore";
import { AppRoot } from "./AppRoot";
import { preloadScreens } from "./routes/preloadScreens";
import { checkFrontendVersion } from "./start/checkFrontendVersion";
import { provideStorage } from "./start/provideStorage";

declare global {
  interface Window {
    /** A page shell with a loading sign of its own ends it here. */
    finishProgress?: () => void;
  }
}

// The page's policy runs no text as code. Unless they know, the schemas of forms try it, and browsers report that.
Object.assign(globalThis, { __zod_globalConfig: { jitless: true } });
window.finishProgress ??= () => undefined;
provideStorage();
sessionStore.subscribe(({ user }, before) => {
  if (user.id && user.id !== before.user.id) claimDrafts(user.id);
});
preloadScreens(location.pathname, readStoredToken() !== "");
await startTranslations();

watchWayBack();
keepNumbers();
finishYears();
const root = createRoot(document.getElementById("root")!);
flushSync(() => root.render(<AppRoot />));
window.finishProgress();
beginFetching();

function registerServiceWorker() {
  navigator.serviceWorker.register("/service-worker.js", { scope: "/" }).catch((failure) => {
    console.error("Erro durante o registro do service worker:", failure);
  });
}
if (import.meta.env.PROD && "serviceWorker" in navigator) {
  if (document.readyState === "complete") registerServiceWorker();
  else window.addEventListener("load", registerServiceWorker);
}

askBeforeLeaving();
void checkFrontendVersion();
setInterval(checkFrontendVersion, 60_000);
// A screen that can't be fetched often belongs to a build that the server no longer has.
window.addEventListener("vite:preloadError", () => void checkFrontendVersion());
