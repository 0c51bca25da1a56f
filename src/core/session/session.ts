import { AxiosError, AxiosHeaders, type AxiosResponse, isAxiosError } from "axios";
import { toast } from "react-toastify";
import { createStore } from "zustand/vanilla";
import { addressesAny, api } from "../http/api";
import { asFailure, backendKey, isUnreachable } from "../http/failure";
import { readStoredToken } from "../http/storedToken";
import { toastError } from "../http/toastError";
import { i18n } from "../i18n/i18n";
import { socketManager } from "../realtime/socketManager";
import { clearSession, storeSession } from "./storedSession";
import type { User } from "./user";

export interface SessionState {
  /** A token is held and the back end has accepted it. */
  isAuth: boolean;
  /** The restore, a sign-in or a sign-out is running. */
  loading: boolean;
  /** The page has just loaded and does not know yet whether somebody is signed in. */
  restoring: boolean;
  /** The stored session could not be tried, because nobody answered. */
  unreachable: boolean;
  /** The signed-in user; an empty record while nobody is signed in. */
  user: User;
}

export interface LoginForm {
  email: string;
  password: string;
  twoFactorCode: string;
}

/** Exactly one of the three is true. */
export type LoginResult = { success?: true; requiresTwoFactor?: true; error?: true };

interface SessionAnswer {
  token: string;
  user: User;
}

const noUser = {} as User;
const authAddresses = ["/auth/login", "/auth/refresh_token", "/auth/logout"];
const endingAddresses = ["/auth/refresh_token", "/auth/logout"];

export const sessionStore = createStore<SessionState>(() => ({
  isAuth: false,
  loading: true,
  restoring: true,
  unreachable: false,
  user: noUser,
}));

/** Rises with every sign-in and sign-out; an answer counts only under the number it was asked with. */
let authGeneration = 0;
let loggingOut = false;
let refreshPromise: Promise<AxiosResponse<SessionAnswer>> | undefined;
/** Every token that the present session has had, to tell its late answers from a former session's. */
let tokensOfSession = new Set<string>();

const isCurrent = (generation: number) => !loggingOut && generation === authGeneration;

function setDefaultToken(token?: string) {
  if (token) api.defaults.headers.common.Authorization = `Bearer ${token}`;
  else delete api.defaults.headers.common.Authorization;
}

/** The same record while a re-read changes nothing, so that screens don't start over. */
function keepUser(next: User): User {
  const { user } = sessionStore.getState();
  return JSON.stringify(user) === JSON.stringify(next) ? user : next;
}

function acceptSession({ token, user }: SessionAnswer) {
  tokensOfSession.add(token);
  storeSession({ token, user });
  setDefaultToken(token);
  socketManager.trustToken(token);
  sessionStore.setState({ isAuth: true, unreachable: false, user: keepUser(user) });
}

function dropSession() {
  clearSession();
  setDefaultToken();
  tokensOfSession = new Set();
  socketManager.close();
  sessionStore.setState({ isAuth: false, user: noUser });
}

function silence(failure: AxiosError): AxiosError {
  failure.__skipToast = true;
  if (failure.config) failure.config.__skipToast = true;
  return failure;
}

function silenceExpired(thrown: unknown) {
  if (isAxiosError(thrown) && backendKey(thrown) === "ERR_SESSION_EXPIRED") silence(thrown);
}

function askForToken(): Promise<AxiosResponse<SessionAnswer>> {
  if (!refreshPromise) {
    const asked: Promise<AxiosResponse<SessionAnswer>> = api
      .post<SessionAnswer>("/auth/refresh_token", undefined, { __skipToast: true })
      .finally(() => {
        if (refreshPromise === asked) refreshPromise = undefined;
      });
    refreshPromise = asked;
  }
  return refreshPromise;
}

function sendAgain(failure: AxiosError, token: string): Promise<AxiosResponse> {
  const config = failure.config!;
  config._retry = true;
  config.headers = AxiosHeaders.from(config.headers);
  config.headers.set("Authorization", `Bearer ${token}`);
  return api.request(config);
}

/** Answers a 401 or 403 with one new token for all who wait, and one more try for each of them. */
async function handleFailure(failure: unknown): Promise<AxiosResponse> {
  if (!isAxiosError(failure) || !failure.config) throw failure;
  silenceExpired(failure);
  const { config } = failure;
  const generation = authGeneration;
  const status = failure.response?.status;
  const refused = status === 401 || status === 403;
  const stored = readStoredToken();
  const sentWith = config._authTokenSnapshot ?? "";
  const isAuthCall = addressesAny(config.url, authAddresses);

  if (loggingOut) throw silence(failure);
  if (!isAuthCall && sentWith && sentWith !== stored) {
    // The token was replaced while the request was under way.
    // Another tab may have done it, so the stored user tells whether the session is still this one.
    const sameUser = localStorage.getItem("userId") === String(sessionStore.getState().user.id);
    const sameSession = stored !== "" && sameUser && tokensOfSession.has(sentWith);
    if (refused && sameSession && !config._retry) return sendAgain(failure, stored);
    if (refused || !sameSession) throw silence(failure);
    throw failure;
  }

  if (refused && !config._retry && !isAuthCall && sentWith) {
    config._retry = true;
    let answer: AxiosResponse<SessionAnswer>;
    try {
      answer = await askForToken();
    } catch (refusal) {
      silenceExpired(refusal);
      // Nobody answered: the session may still be good, and the next request tries again.
      if (isUnreachable(refusal)) {
        const { message, code, request, response } = refusal as AxiosError;
        throw new AxiosError(message, code, config, request, response);
      }
      if (isAxiosError(refusal)) silence(refusal);
      if (isCurrent(generation) && sentWith === readStoredToken()) dropSession();
      throw refusal;
    }
    if (!isCurrent(generation)) throw silence(failure);
    if (answer.data?.token && answer.data.token !== readStoredToken()) acceptSession(answer.data);
    return sendAgain(failure, answer.data?.token ?? stored);
  }

  if (status === 401) {
    const late = sentWith !== "" && stored !== "" && sentWith !== stored;
    if (addressesAny(config.url, endingAddresses) || late) throw silence(failure);
    if (!isAuthCall) dropSession();
  }
  throw failure;
}

export function installResponseHandler(): () => void {
  const handler = api.interceptors.response.use(undefined, handleFailure);
  return () => api.interceptors.response.eject(handler);
}

/** Where a return from the central sign-on goes: only ever to an address of this client. */
export function returnPath(asked: string | null, origin = location.origin): string {
  if (!asked?.startsWith("/")) return "/dashboard";
  try {
    const address = new URL(asked, origin);
    // A path such as "/.//host" resolves here, yet reads as another site once it stands alone.
    if (address.origin !== origin || address.pathname.startsWith("//")) return "/dashboard";
    return address.pathname + address.search + address.hash;
  } catch {
    return "/dashboard";
  }
}

/** Tries the stored session, or the cookie that the central sign-on left. */
export async function restoreSession(goTo: (path: string) => void): Promise<void> {
  const generation = authGeneration;
  const stored = readStoredToken();
  const query = new URLSearchParams(location.search);
  const centralReturn = query.get("central_sso") === "success";
  if (!stored && !centralReturn) {
    sessionStore.setState({ loading: false, restoring: false });
    return;
  }
  sessionStore.setState({ loading: true, restoring: true, unreachable: false });
  setDefaultToken(stored);
  try {
    const { data } = await askForToken();
    if (!isCurrent(generation)) return;
    acceptSession(data);
    if (centralReturn) goTo(returnPath(query.get("return_path")));
    sessionStore.setState({ loading: false, restoring: false });
  } catch (failure) {
    if (!isCurrent(generation)) return;
    if (isUnreachable(failure)) {
      sessionStore.setState({ loading: false, restoring: false, unreachable: true });
      return;
    }
    dropSession();
    sessionStore.setState({ loading: false, restoring: false });
  }
}

export async function handleLogin(form: LoginForm): Promise<LoginResult> {
  if (loggingOut) return { error: true };
  const generation = ++authGeneration;
  refreshPromise = undefined;
  dropSession();
  sessionStore.setState({ loading: true, unreachable: false });
  try {
    const { data } = await api.post<SessionAnswer & { requiresTwoFactor?: boolean }>("/auth/login", form);
    if (!isCurrent(generation)) return { error: true };
    if (data.requiresTwoFactor) {
      sessionStore.setState({ loading: false });
      return { requiresTwoFactor: true };
    }
    acceptSession(data);
    toast.success(i18n.t("auth.toasts.success"));
    sessionStore.setState({ loading: false });
    return { success: true };
  } catch (failure) {
    if (!isCurrent(generation)) return { error: true };
    toastError(failure);
    sessionStore.setState({ loading: false });
    return { error: true };
  }
}

export async function handleLogout(): Promise<void> {
  if (loggingOut) return;
  loggingOut = true;
  authGeneration++;
  refreshPromise = undefined;
  sessionStore.setState({ loading: true });
  await api.delete("/auth/logout", { timeout: 8000, __skipToast: true }).catch(() => undefined);
  dropSession();
  sessionStore.setState({ loading: false });
  location.replace("/login");
}

/** Reads the signed-in user again. Null when the answer is no longer wanted or may not be shown. */
export async function getCurrentUserInfo(): Promise<User | null | undefined> {
  const generation = authGeneration;
  try {
    const { data } = await api.get<User>("/auth/me");
    if (!isCurrent(generation)) return null;
    storeSession({ user: data });
    const user = keepUser(data);
    sessionStore.setState({ user });
    return user;
  } catch (failure) {
    silenceExpired(failure);
    const { __skipToast, config } = asFailure(failure);
    if (__skipToast || config?.__skipToast || !isCurrent(generation)) return null;
    toastError(failure);
    return undefined;
  }
}

/** Follows changes that others make to the signed-in user, and catches up after each reconnection. */
export function followUser(userId: number, companyId: string): () => void {
  let active = true;
  const socket = socketManager.getSocket(companyId);
  const readAgain = async () => {
    const generation = authGeneration;
    try {
      const { data } = await api.get<User>("/auth/me", { __skipToast: true });
      if (!active || !isCurrent(generation)) return;
      storeSession({ user: data });
      sessionStore.setState({ user: keepUser(data) });
    } catch {
      // The next event or reconnection reads it again.
    }
  };
  const onUser = (event: { action?: string; user?: { id: number } }) => {
    if (event.action === "update" && Number(event.user?.id) === userId) void readAgain();
  };
  socket.on("ready", readAgain);
  socket.on(`company-${companyId}-user`, onUser);
  return () => {
    active = false;
    socket.off("ready", readAgain);
    socket.off(`company-${companyId}-user`, onUser);
    socket.disconnect();
  };
}

/** A new token for the realtime connection, when the one it has is about to be refused. */
export async function renewToken(): Promise<"renewed" | "refused" | "unreachable"> {
  const generation = authGeneration;
  try {
    const { data } = await askForToken();
    if (!isCurrent(generation)) return "refused";
    acceptSession(data);
    return "renewed";
  } catch (failure) {
    if (isUnreachable(failure)) return "unreachable";
    if (isCurrent(generation)) dropSession();
    return "refused";
  }
}
socketManager.renewToken = renewToken;

/** Starts from nothing, as a page load does. For tests. */
export function resetSession(): void {
  authGeneration = 0;
  loggingOut = false;
  refreshPromise = undefined;
  tokensOfSession = new Set();
  setDefaultToken();
  sessionStore.setState(sessionStore.getInitialState());
}
