import { createContext, useContext } from "react";
import type { getCurrentUserInfo, handleLogin, handleLogout } from "./session";
import type { User } from "./user";

export interface AuthValue {
  loading: boolean;
  /** An empty record while nobody is signed in. */
  user: User;
  isAuth: boolean;
  handleLogin: typeof handleLogin;
  handleLogout: typeof handleLogout;
  getCurrentUserInfo: typeof getCurrentUserInfo;
}

export const AuthContext = createContext<AuthValue | null>(null);

/** The session, for every screen below the route table. */
export function useSession(): AuthValue {
  const session = useContext(AuthContext);
  if (!session) throw new Error("useSession needs an AuthProvider above it");
  return session;
}
