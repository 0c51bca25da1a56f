import { isWorking, loadPage, untilWorkEnds } from "../browser/reloadGuard";
import { addressesAny, api, body, isBackendAddress, traceless } from "../http/api";
import { AxiosError, type AxiosResponse, isAxiosError } from "../http/axios";
import { asFailure, backendKey, failureStatus, isNotFound, isReading } from "../http/failure";
import { shareReading } from "../http/shareReading";
import { readStoredToken } from "../http/storedToken";
import { toastError } from "../http/toastError";
import { i18n } from "../i18n/i18n";
import { toast } from "../notify/toast";
import { returnPath } from "./returnPath";
import { noUser, sessionStore } from "./sessionStore";
import { clearSession, storeSession } from "./storedSession";
import { isTokenExpired } from "./tokenExpiry";
import type { User } from "./user";

declare module "axios" {
  interface AxiosRequestConfig {
    /** Under which session of this page the request was sent. */
    _authGeneration?: number;
  }
}

interface LoginForm {
  email: string;
  password: string;
  twoFactorCode: string;
}

/** Exactly one of the three is true. */
type LoginResult = { success?: true; requiresTwoFactor?: true; error?: true };

interface SessionAnswer {
  token: string;
  user: User;
}

const authAddresses = ["/auth/login", "/auth/refresh_token", "/auth/logout"];
/** The back end's word for a request without a valid session. */
const sessionExpired = "ERR_SESSION_EXPIRED";
const endingAddresses = ["/auth/refresh_token", "/auth/logout"];

/** Rises with every sign-in and sign-out; an answer counts only under the number it was asked with. */
let authGeneration = 0;
let loggingOut = false;
let refreshPromise: Promise<AxiosResponse<SessionAnswer>> | undefined;

const isCurrent = (generation: number) => !loggingOut && generation === authGeneration;

/** The same record while a re-read changes nothing, so that screens don't start over. */
function keepUser(next: User): User {
  const { user } = sessionStore.getState();
  return JSON.stringify(user) === JSON.stringify(next) ? user : next;
}

function acceptSession({ token, user }: SessionAnswer) {
  storeSession({ token, user });
  // One that seems to have run out on its arrival shows a wrong clock, not an old token.
  const freshToken = isTokenExpired(token) ? token : "";
  sessionStore.setState({ isAuth: true, unreachable: false, user: keepUser(user), freshToken });
}

function closeSession() {
  sessionStore.setState({ isAuth: false, user: noUser, freshToken: "" });
}

function dropSession() {
  clearSession();
  closeSession();
}

/**
 * To be called when the session has been ended elsewhere. The page starts afresh; while something is being saved it
 * only shows the sign-in screen, so that the answer still comes, and is told.
 */
export function leaveEndedSession(): void {
  const working = isWorking();
  // Nobody sees the former screen while the next page is on its way.
  closeSession();
  if (!working) loadPage(() => location.reload());
}

function silence(failure: AxiosError): AxiosError {
  failure.__skipToast = true;
  if (failure.config) failure.config.__skipToast = true;
  return failure;
}

/** The end of the session cut this short: nobody's loss where a screen was reading, and somebody's where they saved. */
function endUnsaved(failure: AxiosError): AxiosError {
  failure.__sessionEnded = true;
  return silence(failure);
}

/** Answers that ask for patience instead of saying "no". */
const notNow = [408, 425, 429];

/**
 * Only the back end's own "no" ends a session; silence, a fault of its own and "too many" say nothing about it, nor does
 * a gateway that knows no such address while the back end starts anew.
 */
function isRefusal(thrown: unknown): boolean {
  const status = failureStatus(thrown) ?? 0;
  // Some gateways have a record of their own for it, with a message alone.
  if (status === 404 && !(isNotFound(thrown) && backendKey(thrown))) return false;
  return status >= 400 && status < 500 && !notNow.includes(status);
}

/** Asks for a new token, once for all who want one meanwhile, and takes it up when it comes. */
function refreshSession(): Promise<AxiosResponse<SessionAnswer>> {
  if (!refreshPromise) {
    const generation = authGeneration;
    const asked = api
      .post<SessionAnswer>("/auth/refresh_token", undefined, { __skipToast: true })
      .then((answer) => {
        if (isCurrent(generation) && answer.data?.token) acceptSession(answer.data);
        return answer;
      })
      .finally(() => {
        if (refreshPromise === asked) refreshPromise = undefined;
      });
    refreshPromise = asked;
  }
  return refreshPromise;
}

/** Once more, with the token that is stored by now. */
function sendAgain({ config }: AxiosError): Promise<AxiosResponse> {
  return api.request({ ...config, _retry: true });
}

const holdsThisUser = () => localStorage.getItem("userId") === String(sessionStore.getState().user.id);

/** Another tab may have brought the newer token, or signed somebody else in. */
function isOfThisSession(generation: number | undefined): boolean {
  return generation === authGeneration && holdsThisUser();
}

/** The back end has ended the session of this page. Where another tab has, by a sign-out, the page doesn't know yet. */
function hasLapsed(generation: number | undefined): boolean {
  return generation === authGeneration && !sessionStore.getState().isAuth;
}

/** Answers a 401 or 403 with one new token for all who wait, and one more try for each of them. */
async function retryRefused(failure: unknown): Promise<AxiosResponse> {
  if (!isAxiosError(failure) || !failure.config) throw failure;
  const { config } = failure;
  // What another server says has nothing to do with the session.
  if (!isBackendAddress(api.getUri(config))) throw failure;
  if (loggingOut) throw silence(failure);

  const status = failureStatus(failure);
  const refused = status === 401 || status === 403;
  if (addressesAny(config.url, authAddresses)) {
    throw status === 401 && addressesAny(config.url, endingAddresses) ? silence(failure) : failure;
  }

  const generation = authGeneration;
  const stored = readStoredToken();
  const sentWith = config._authTokenSnapshot ?? "";
  if (sentWith !== stored) {
    if (!sentWith) throw failure;
    if (!stored && hasLapsed(config._authGeneration)) throw endUnsaved(failure);
    if (!stored || !isOfThisSession(config._authGeneration)) throw silence(failure);
    // The token was replaced while the request was under way.
    if (refused && !config._retry) return sendAgain(failure);
    throw failure;
  }
  // Whoever is not signed in is told why a request failed, and gets no token for it.
  if (!refused) throw failure;
  if (!stored && !sessionStore.getState().isAuth) {
    // The next step of something that was begun before the session ended.
    throw backendKey(failure) === sessionExpired ? endUnsaved(failure) : failure;
  }
  if (config._retry) {
    if (status !== 401) throw failure;
    dropSession();
    failure.__sessionEnded = true;
    throw isReading(failure) ? failure : silence(failure);
  }

  try {
    await refreshSession();
  } catch (refusal) {
    if (!isRefusal(refusal)) {
      // The session may still be good: the request has failed like any other, and the next one tries again.
      const { message, code, request, response } = refusal as AxiosError;
      const refusedBefore = { ...config, ...traceless };
      // Its 404 would say that what was asked for is gone.
      const answer = response?.status === 404 ? undefined : response;
      throw new AxiosError(message, code, refusedBefore, request, answer);
    }
    if (!isCurrent(generation)) throw silence(failure);
    if (sentWith === readStoredToken()) dropSession();
    throw endUnsaved(failure);
  }
  if (!isCurrent(generation)) throw silence(failure);
  return sendAgain(failure);
}

async function handleFailure(failure: unknown): Promise<AxiosResponse> {
  try {
    return await retryRefused(failure);
  } catch (final) {
    // Marked only now: a request that is sent again may still fail with something worth telling.
    if (isAxiosError(final) && backendKey(final) === sessionExpired) silence(final);
    throw final;
  }
}

export function installResponseHandler(): () => void {
  const stamp = api.interceptors.request.use((config) => {
    config._authGeneration = authGeneration;
    return config;
  });
  const handler = api.interceptors.response.use(undefined, handleFailure);
  return () => {
    api.interceptors.request.eject(stamp);
    api.interceptors.response.eject(handler);
  };
}

/** Remembers a sign-out until the back end has heard of it: its cookie would open the session again. */
const unheardLogoutKey = "tarvix:unheard-logout";

/** Tells the back end of a sign-out that it may not have heard of, for whoever comes next. */
export async function finishLogout(): Promise<void> {
  if (!localStorage.getItem(unheardLogoutKey)) return;
  try {
    await api.delete("/auth/logout", { timeout: 8000, __skipToast: true });
  } catch (failure) {
    if (!isRefusal(failure)) return;
  }
  localStorage.removeItem(unheardLogoutKey);
}

/** Marks the tab that has gone to the central panel: from there it brings a cookie in the place of the former one. */
const centralPanelKey = "tarvix:at-central-panel";

export function noteCentralPanel(): void {
  sessionStorage.setItem(centralPanelKey, "1");
  // Back again by the browser's Back, it brings none.
  window.addEventListener("pageshow", ({ persisted }) => {
    if (persisted) sessionStorage.removeItem(centralPanelKey);
  });
}

/** Gives up a stored session that could not be tried, for whoever would rather sign in again. */
export function forgetSession(): void {
  authGeneration++;
  localStorage.setItem(unheardLogoutKey, "1");
  dropSession();
  sessionStore.setState({ unreachable: false });
}

/** Tries the stored session, or the cookie that the central sign-on left. */
export async function restoreSession(goTo: (path: string) => void): Promise<void> {
  const generation = authGeneration;
  const query = new URLSearchParams(location.search);
  const done = { loading: false, restoring: false, renewing: false };
  const returned = query.get("central_sso") === "success";
  if (returned && sessionStorage.getItem(centralPanelKey)) localStorage.removeItem(unheardLogoutKey);
  sessionStorage.removeItem(centralPanelKey);
  // Without the mark it may be an old address, and the cookie that of whoever has signed out.
  const hasLeft = Boolean(localStorage.getItem(unheardLogoutKey));
  if (hasLeft) {
    clearSession();
    await finishLogout();
  }
  const stored = readStoredToken();
  const centralReturn = !hasLeft && returned;
  if (!stored && !centralReturn) {
    sessionStore.setState({ ...done, unreachable: false });
    return;
  }
  // What the central sign-on brings may be another person's.
  const renewing = !centralReturn;
  sessionStore.setState({ loading: true, restoring: true, renewing, unreachable: false });
  try {
    await refreshSession();
    if (!isCurrent(generation)) return;
    if (centralReturn) goTo(returnPath(query.get("return_path")));
    sessionStore.setState(done);
  } catch (failure) {
    if (!isCurrent(generation)) return;
    if (isRefusal(failure)) dropSession();
    sessionStore.setState({ ...done, unreachable: !isRefusal(failure) });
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
    // Its cookie has taken the place of the former one.
    localStorage.removeItem(unheardLogoutKey);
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

/** So long somebody who signs out waits for what is still being saved or sent. */
const lastWork = 10_000;
let leaving = false;

/** While somebody signs out here, another tab may have ended the session, and let the next person in. */
function clearOwnSession() {
  if (holdsThisUser()) clearSession();
}

export async function handleLogout(): Promise<void> {
  if (leaving) return;
  leaving = true;
  // Whoever closes the window meanwhile has signed out all the same, in its other tabs too.
  localStorage.setItem(unheardLogoutKey, "1");
  window.addEventListener("pagehide", clearOwnSession);
  sessionStore.setState({ loading: true });
  if (isWorking()) await untilWorkEnds(lastWork);
  loggingOut = true;
  authGeneration++;
  refreshPromise = undefined;
  await finishLogout();
  clearOwnSession();
  closeSession();
  sessionStore.setState({ loading: false });
  loadPage(() => location.replace("/login"));
}

interface UserReading {
  /** An answer of a moment ago will do, for the parts of a page that open together. */
  lately?: boolean;
}

/** Reads the signed-in user again. Null when the answer is no longer wanted or may not be shown. */
export async function getCurrentUserInfo(reading: UserReading = {}): Promise<User | null | undefined> {
  return readUser(reading);
}

/** The same without a word about a failure, for whoever will try again anyway. */
export async function rereadUser(reading: UserReading = {}): Promise<void> {
  await readUser({ ...reading, quiet: true });
}

async function readUser({ lately, quiet }: UserReading & { quiet?: boolean }) {
  const generation = authGeneration;
  try {
    const ask = () => api.get<User>("/auth/me").then(body);
    const since = lately ? undefined : Number.POSITIVE_INFINITY;
    const data = await shareReading(`/auth/me ${generation}`, ask, since);
    if (!isCurrent(generation)) return null;
    storeSession({ user: data });
    const user = keepUser(data);
    sessionStore.setState({ user });
    return user;
  } catch (failure) {
    const { __skipToast, config } = asFailure(failure);
    if (quiet || __skipToast || config?.__skipToast || !isCurrent(generation)) return null;
    toastError(failure);
    return undefined;
  }
}

/** A new token for the realtime connection, when the one it has is about to be refused. */
export async function renewToken(): Promise<"renewed" | "refused" | "unreachable"> {
  const generation = authGeneration;
  try {
    await refreshSession();
    return isCurrent(generation) ? "renewed" : "refused";
  } catch (failure) {
    if (!isRefusal(failure)) return "unreachable";
    if (isCurrent(generation)) dropSession();
    return "refused";
  }
}
