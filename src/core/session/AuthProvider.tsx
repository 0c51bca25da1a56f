import { type ReactNode, useEffect, useEffectEvent, useMemo } from "react";
import { useNavigate } from "react-router";
import { useStore } from "zustand";
import { BackdropLoading } from "../kit/BackdropLoading";
import { ServerUnreachable } from "../kit/ServerUnreachable";
import { AuthContext, type AuthValue } from "./AuthContext";
import {
  followUser,
  getCurrentUserInfo,
  handleLogin,
  handleLogout,
  installResponseHandler,
  restoreSession,
  sessionStore,
} from "./session";
import { storedCompanyId } from "./storedSession";

/** The one state of the session; screens reach it through `AuthContext`. */
function useAuth(): AuthValue {
  const { isAuth, loading, user } = useStore(sessionStore);
  const navigate = useNavigate();
  const userId = user.id;

  const restore = useEffectEvent(() => restoreSession((path) => navigate(path, { replace: true })));
  useEffect(() => {
    const uninstall = installResponseHandler();
    void restore();
    return uninstall;
  }, []);

  useEffect(() => {
    const companyId = storedCompanyId();
    if (isAuth && userId && companyId) return followUser(userId, companyId);
  }, [isAuth, userId]);

  return useMemo(
    () => ({
      isAuth,
      loading,
      user,
      handleLogin: async (form) => {
        const result = await handleLogin(form);
        if (result.success) navigate("/dashboard");
        return result;
      },
      handleLogout,
      getCurrentUserInfo,
    }),
    [isAuth, loading, user, navigate],
  );
}

/**
 * While the session of a page load is being restored nothing below is drawn, so that a private address is
 * judged once, by what the back end said.
 */
export function AuthProvider({ children }: { children: ReactNode }) {
  const session = useAuth();
  const navigate = useNavigate();
  const { restoring, unreachable } = useStore(sessionStore);
  if (restoring) return <BackdropLoading />;
  if (unreachable) {
    const retry = () => void restoreSession((path) => navigate(path, { replace: true }));
    return <ServerUnreachable onRetry={retry} />;
  }
  return <AuthContext value={session}>{children}</AuthContext>;
}
