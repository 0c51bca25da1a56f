import { loadPage } from "../browser/reloadGuard";
import { paths } from "../routes/paths";
import { leaveEndedSession } from "./session";
import { sessionStore } from "./sessionStore";

/**
 * A browser holds one session for all its tabs. When another tab ends it or signs somebody else in, this page
 * would go on showing one person's work while it writes as another; it starts afresh instead. After a sign-out, what is
 * being saved here still ends.
 */
export function followOtherTabs(): () => void {
  const follow = () => {
    const { isAuth, loading, user } = sessionStore.getState();
    const stored = localStorage.getItem("userId");
    const left = isAuth && stored !== String(user.id);
    const entered = !isAuth && !loading && stored !== null && location.pathname === paths.login;
    if (left && stored === null) leaveEndedSession();
    else if (left || entered) loadPage(() => location.reload());
  };
  const onStorage = ({ key }: StorageEvent) => {
    if (key === "userId" || key === null) follow();
  };
  // The way back from another site may bring this page as it was left, which has heard of nothing meanwhile.
  const onReturn = ({ persisted }: PageTransitionEvent) => {
    if (persisted) follow();
  };
  window.addEventListener("storage", onStorage);
  window.addEventListener("pageshow", onReturn);
  return () => {
    window.removeEventListener("storage", onStorage);
    window.removeEventListener("pageshow", onReturn);
  };
}
