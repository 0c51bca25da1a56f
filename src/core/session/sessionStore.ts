import { createStore } from "zustand/vanilla";
import type { User } from "./user";

interface SessionState {
  /** A token is held and the back end has accepted it. */
  isAuth: boolean;
  /** The restore, a sign-in or a sign-out is running. */
  loading: boolean;
  /** The page has just loaded and does not know yet whether somebody is signed in. */
  restoring: boolean;
  /** The stored session is being renewed. Until the answer its token is good, as far as anybody knows. */
  renewing: boolean;
  /** The stored session could not be tried, because nobody answered. */
  unreachable: boolean;
  /** The signed-in user; an empty record while nobody is signed in. */
  user: User;
  /** A token that came just now although this computer's clock calls it old. It is good all the same. */
  freshToken: string;
}

export const noUser = {} as User;

export const sessionStore = createStore<SessionState>(() => ({
  isAuth: false,
  loading: true,
  restoring: true,
  renewing: false,
  unreachable: false,
  user: noUser,
  freshToken: "",
}));
