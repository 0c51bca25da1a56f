import { type ReactNode, useEffect, useEffectEvent, useMemo, useRef } from "react";
import { useNavigate } from "react-router";
import { useStore } from "zustand";
import { BackdropLoading } from "../kit/page/BackdropLoading";
import { ServerUnreachable } from "../kit/page/ServerUnreachable";
import { paths } from "../routes/paths";
import { AuthContext, type AuthValue } from "./AuthContext";
import { followOtherTabs } from "./followOtherTabs";
import {
  forgetSession,
  getCurrentUserInfo,
  handleLogin,
  handleLogout,
  installResponseHandler,
  restoreSession,
} from "./session";
import { sessionStore } from "./sessionStore";

/** The one state of the session; screens reach it through `AuthContext`. */
function useAuth(goTo: (path: string) => void): AuthValue {
  const { isAuth, loading, user } = useStore(sessionStore);

  const restore = useEffectEvent(() => restoreSession(goTo));
  useEffect(() => {
    const uninstall = installResponseHandler();
    void restore();
    return uninstall;
  }, []);
  useEffect(followOtherTabs, []);

  return useMemo(
    () => ({
      isAuth,
      loading,
      user,
      handleLogin: async (form) => {
        const result = await handleLogin(form);
        if (result.success) goTo(paths.dashboard);
        return result;
      },
      handleLogout,
      getCurrentUserInfo,
    }),
    [isAuth, loading, user, goTo],
  );
}

/** Goes to an address in place of the present one. It keeps its identity, which the router's own doesn't. */
function useGoTo(): (path: string) => void {
  const navigate = useNavigate();
  const newest = useRef(navigate);
  useEffect(() => {
    newest.current = navigate;
  });
  return useMemo(() => (path) => newest.current(path, { replace: true }), []);
}

/**
 * While the session of a page load is being restored nothing below is drawn, so that a private address is
 * judged once, by what the back end said.
 */
export function AuthProvider({ children }: { children: ReactNode }) {
  const goTo = useGoTo();
  const session = useAuth(goTo);
  const { restoring, unreachable } = useStore(sessionStore);
  if (restoring) return <BackdropLoading />;
  if (unreachable) {
    return <ServerUnreachable onRetry={() => void restoreSession(goTo)} onSignIn={forgetSession} />;
  }
  return <AuthContext value={session}>{children}</AuthContext>;
}
