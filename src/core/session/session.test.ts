// @vitest-environment jsdom

import { beforeEach, expect, test, vi } from "vitest";
import { AxiosError, type AxiosResponse, type InternalAxiosRequestConfig } from "../http/axios";

// With `io` replaced, nothing that is loaded here can open a real connection.
vi.mock("socket.io-client", () => ({ io: vi.fn() }));
/**
 * Vitest moves `vi.mock` above the imports; `vi.hoisted` moves this object along, so that the
 * factory finds it ready.
 */
const toast = vi.hoisted(() => ({ success: vi.fn(), error: vi.fn() }));
vi.mock("react-toastify", () => ({ toast }));

/**
 * A request that stays open until the test calls `answer` or `fail`. The test thus picks the order
 * of the answers, and an early request can be answered after a later one.
 */
interface Request {
  call: string;
  token: string;
  body: unknown;
  answer: (status: number, data?: unknown) => Promise<void>;
  fail: (code?: string) => Promise<void>;
}

const ana = { id: 1, name: "Ana", companyId: 7 };
const bia = { id: 2, name: "Bia", companyId: 7 };
/**
 * A timer fires only after the promise callbacks already queued, so the page has dealt with an
 * answer before the test looks at it.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

/** A page that has just loaded, with a back end whose answers the test gives. */
async function loadPage({ token = "", address = "/tickets", keepsStorage = false } = {}) {
  // Modules keep their state between imports. With fresh ones each page has its own `api` and
  // session store, and two pages in one test share only what the browser holds, such as
  // localStorage.
  vi.resetModules();
  history.replaceState(null, "", address);
  // A second page that keeps the storage finds what the first one left, as another tab or a later
  // visit would.
  if (!keepsStorage) localStorage.clear();
  // The token is stored as JSON, which is why the tests expect it with its quotes, as in '"t1"'.
  if (token) localStorage.setItem("token", JSON.stringify(token));
  const [{ api }, session, { sessionStore }] = await Promise.all([
    import("../http/api"),
    import("./session"),
    import("./sessionStore"),
  ]);
  const sent: Request[] = [];
  // The adapter is the step of axios that would use the network. Replacing it alone leaves the
  // interceptors at work, and those are what is tested here.
  api.defaults.adapter = (config: InternalAxiosRequestConfig) =>
    new Promise<AxiosResponse>((resolve, reject) => {
      // By now the request interceptors have run, so `token` is what would really have been sent;
      // without an Authorization header it is "".
      sent.push({
        call: `${config.method?.toUpperCase()} ${config.url}`,
        token: String(config.headers.get("Authorization") ?? "").replace("Bearer ", ""),
        body: typeof config.data === "string" ? JSON.parse(config.data) : config.data,
        async answer(status, data = {}) {
          const response = { status, data, statusText: "", headers: {}, config };
          // Axios leaves it to the adapter to judge the status. Here 299 still resolves, and from
          // 300 on the promise rejects with the response attached.
          if (status < 300) resolve(response);
          else {
            const text = `Request failed with status code ${status}`;
            reject(new AxiosError(text, "ERR_BAD_REQUEST", config, null, response));
          }
          await settled();
        },
        // No response is attached, so whoever handles the failure finds a code but no status.
        async fail(code = "ERR_NETWORK") {
          reject(new AxiosError("Network Error", code, config));
          await settled();
        },
      });
    });
  // In the program `useAuth` does this when it mounts. No component is drawn here, so it has to be
  // done before the first request.
  session.installResponseHandler();
  const page = {
    api,
    ...session,
    sent,
    state: () => sessionStore.getState(),
    /** The calls since the last look. */
    calls: () => sent.splice(0).map(({ call, token: bearer }) => `${call} ${bearer}`.trim()),
    /** The one request under way, taken from the list. */
    async next(call: string): Promise<Request> {
      // Interceptors run in promise callbacks, so a request just made may not have reached the
      // adapter yet.
      await settled();
      const place = sent.findIndex((request) => request.call === call);
      expect(place, `${call} among ${sent.map((request) => request.call)}`).toBeGreaterThanOrEqual(0);
      // Taking it off the list lets a test end with `sent` being empty as proof that nothing
      // further was asked, such as a second refresh.
      return sent.splice(place, 1)[0]!;
    },
  };
  return page;
}

/** A page on which Ana works with the token "t1". */
async function signedIn() {
  const page = await loadPage({ token: "t0" });
  // Awaited only after the refresh has been answered; awaiting it here would wait for an answer
  // that the test hasn't given yet.
  const restored = page.restoreSession(vi.fn());
  await (await page.next("POST /auth/refresh_token")).answer(200, { token: "t1", user: ana });
  await restored;
  return page;
}

/**
 * Makes a plain record of a failure, so that a request may fail while the test is busy with others
 * and doesn't become an unhandled rejection. `silent` is true when `__skipToast` is set on the
 * failure or on its config, which means that nobody is to be told.
 */
const outcome = (request: Promise<AxiosResponse>) =>
  request.then(
    ({ data }) => data,
    (failure: AxiosError) => ({
      status: failure.response?.status,
      code: failure.code,
      silent: Boolean(failure.__skipToast || failure.config?.__skipToast),
    }),
  );

beforeEach(() => {
  // The `toast` mocks serve all tests, so earlier calls would spoil the counts.
  vi.clearAllMocks();
  vi.spyOn(console, "error").mockImplementation(() => undefined);
});

test("three requests refused at once cost one new token, and each is sent once more", async () => {
  const page = await signedIn();
  const wanted = [
    page.api.get("/tickets"),
    page.api.post("/tags", { name: "Fibra" }),
    page.api.get("/queue"),
  ].map(outcome);
  await settled();
  // `splice(0)` empties the list before the first answer is given, so whatever stands in it
  // afterwards was sent in response to the refusals.
  for (const request of page.sent.splice(0)) await request.answer(401, { error: "ERR_SESSION_EXPIRED" });
  await (await page.next("POST /auth/refresh_token")).answer(200, { token: "t2", user: ana });
  // All three wait for the one refresh and then go out with t2, in the order in which they were
  // first made.
  expect(page.sent.map(({ call, token }) => `${call} ${token}`)).toEqual([
    "GET /tickets t2",
    "POST /tags t2",
    "GET /queue t2",
  ]);
  // A body already turned into JSON mustn't be turned again for the repeat; it would be parsed to
  // a string here instead of a record.
  expect(page.sent[1]?.body).toEqual({ name: "Fibra" });
  for (const request of page.sent.splice(0)) await request.answer(200, request.call);
  expect(await Promise.all(wanted)).toEqual(["GET /tickets", "POST /tags", "GET /queue"]);
  expect(page.sent).toEqual([]);
  expect(page.state()).toMatchObject({ isAuth: true, user: ana });
});

test("a refusal of the former token that comes late is asked again with the new one", async () => {
  const page = await signedIn();
  const [slow, quick] = [outcome(page.api.get("/slow")), outcome(page.api.get("/quick"))];
  const late = await page.next("GET /slow");
  await (await page.next("GET /quick")).answer(401);
  await (await page.next("POST /auth/refresh_token")).answer(200, { token: "t2", user: ana });
  await (await page.next("GET /quick")).answer(200, "quick");
  // This refusal concerns t1, but t2 is already in use. Asking for yet another token would be
  // needless, so the request is simply repeated. A 403 is handled like a 401 at this point.
  await late.answer(403);
  const again = await page.next("GET /slow");
  expect(again.token).toBe("t2");
  await again.answer(200, "slow");
  expect(await Promise.all([slow, quick])).toEqual(["slow", "quick"]);
  expect(page.sent).toEqual([]);
});

test("a failure after the new token is told, though the first refusal was silent", async () => {
  const page = await signedIn();
  const saved = outcome(page.api.post("/tags", { name: "Fibra" }));
  await (await page.next("POST /tags")).answer(401, { error: "ERR_SESSION_EXPIRED" });
  await (await page.next("POST /auth/refresh_token")).answer(200, { token: "t2", user: ana });
  await (await page.next("POST /tags")).answer(400, { error: "ERR_TAG_EXISTS" });
  // `outcome` looks at the config too, so a mark of silence left there by the first refusal would
  // show up here and hide the real failure.
  expect(await saved).toMatchObject({ status: 400, silent: false });
});

// Either status costs one refresh and one repeat. When the repeat is refused as well, 403 is taken
// as a missing right and the session stays, while 401 ends it and removes the token.
test.each([
  [403, true],
  [401, false],
])("a second refusal with %i leaves the session: %s", async (status, stays) => {
  const page = await signedIn();
  const asked = outcome(page.api.get("/users"));
  await (await page.next("GET /users")).answer(status);
  await (await page.next("POST /auth/refresh_token")).answer(200, { token: "t2", user: ana });
  await (await page.next("GET /users")).answer(status, { error: "ERR_NO_PERMISSION" });
  expect(await asked).toMatchObject({ status, silent: false });
  expect(page.state().isAuth).toBe(stays);
  expect(localStorage.getItem("token")).toBe(stays ? '"t2"' : null);
  expect(page.sent).toEqual([]);
});

test("what was being saved when the session ended is told, once; reading and a sign-out are not", async () => {
  const page = await signedIn();
  // Imported after the page has loaded, because `loadPage` resets the modules; an import at the
  // top would belong to another set of them than this page's session.
  const { toastError } = await import("../http/toastError");
  const told = (request: Promise<unknown>) => request.catch((failure) => toastError(failure, true));
  const saved = told(page.api.put("/tags/1", { name: "Fibra" }));
  const alsoSaved = told(page.api.post("/queue", { name: "Suporte" }));
  const read = told(page.api.get("/tickets"));
  // Held back until the session is over, to see what becomes of a save that is refused only then.
  const late = await page.next("POST /queue");
  await (await page.next("GET /tickets")).answer(401);
  await (await page.next("PUT /tags/1")).answer(401, { error: "ERR_SESSION_EXPIRED" });
  // The refused refresh ends the session, and with it both requests that were waiting for a new
  // token.
  await (await page.next("POST /auth/refresh_token")).answer(401, { error: "ERR_SESSION_EXPIRED" });
  await Promise.all([read, saved]);
  const text = "Sua sessão terminou. O que você estava salvando não foi salvo.";
  // Only the PUT speaks up, as a list that wasn't read costs nobody any work. Its text is also the
  // `toastId`, by which react-toastify keeps the same message from standing there twice.
  expect(toast.error.mock.calls).toEqual([[text, expect.objectContaining({ toastId: text })]]);
  await late.answer(401, { error: "ERR_SESSION_EXPIRED" });
  await alsoSaved;
  // The late save reports as well, so there are two calls to the mock.
  expect(toast.error).toHaveBeenCalledTimes(2);

  toast.error.mockClear();
  const next = await signedIn();
  // The stub takes the place of the whole `location`, so that `replace` leads nowhere; `search`
  // and `origin` are there to be read.
  vi.stubGlobal("location", { replace: vi.fn(), search: "", origin: "http://localhost" });
  const leaving = next.api.post("/tags", { name: "Fibra" }).catch((failure) => toastError(failure, true));
  const refused = await next.next("POST /tags");
  const out = next.handleLogout();
  // The refusal arrives after the person has chosen to leave, and then a lost save isn't
  // announced.
  await refused.answer(401);
  await (await next.next("DELETE /auth/logout")).answer(200);
  await Promise.all([leaving, out]);
  expect(toast.error).not.toHaveBeenCalled();
  vi.unstubAllGlobals();
});

test("a save that begins with a reading is told too when the session has ended", async () => {
  const page = await signedIn();
  const { toastError } = await import("../http/toastError");
  // By its method this is a reading and would be passed over, like `read` in the test before.
  // `ofWork` says that a save depends on it.
  const saved = page.api.get("/tags/1").catch((failure) => toastError(failure, true, { ofWork: true }));
  await (await page.next("GET /tags/1")).answer(401);
  await (await page.next("POST /auth/refresh_token")).answer(401, { error: "ERR_SESSION_EXPIRED" });
  await saved;
  const text = "Sua sessão terminou. O que você estava salvando não foi salvo.";
  expect(toast.error).toHaveBeenCalledExactlyOnceWith(text, expect.anything());
});

test("work under way when another tab signs out goes on, and its next step says that nothing more is saved", async () => {
  const page = await signedIn();
  const [{ toastError }, { keepPageUntil }] = await Promise.all([
    import("../http/toastError"),
    import("../browser/reloadGuard"),
  ]);
  // The whole chain is handed to `keepPageUntil`, not just the PUT, so the work lasts until its
  // second step has ended.
  const work = keepPageUntil(
    page.api.put("/tags/1", { name: "Fibra" }).then(() => page.api.delete("/tags/2")),
  ).catch((failure) => toastError(failure, true));
  const first = await page.next("PUT /tags/1");
  // This is what a sign-out in another tab comes to here: the storage is emptied, and
  // `followOtherTabs`, finding no "userId", calls `leaveEndedSession`.
  localStorage.clear();
  page.leaveEndedSession();
  expect(page.state()).toMatchObject({ isAuth: false, user: {} });
  await first.answer(200);
  // The second step is still sent although the session is over. Its refusal asks for no new token,
  // as the empty list at the end shows, and is told because it belongs to a save.
  await (await page.next("DELETE /tags/2")).answer(401, { error: "ERR_SESSION_EXPIRED" });
  await work;
  const text = "Sua sessão terminou. O que você estava salvando não foi salvo.";
  expect(toast.error).toHaveBeenCalledExactlyOnceWith(text, expect.anything());
  expect(page.sent).toEqual([]);
});

test("a refused refresh ends the session without a word", async () => {
  const page = await signedIn();
  const asked = outcome(page.api.get("/tickets"));
  await (await page.next("GET /tickets")).answer(401);
  await (await page.next("POST /auth/refresh_token")).answer(401, { error: "ERR_SESSION_EXPIRED" });
  expect(await asked).toMatchObject({ silent: true });
  expect(page.state()).toMatchObject({ isAuth: false, user: {} });
  // Other tabs watch this key through `followOtherTabs`, so its removal is how they learn that the
  // session has ended.
  expect(localStorage.getItem("userId")).toBeNull();
});

// None of these answers is the back end's own word that the session is over. The HTML page comes
// with status 200 but brings no token. The two 404s lack an `error` code, unlike the
// ERR_NO_USER_FOUND further down, which does end a stored session.
test.each([
  ["nobody", (request: Request) => request.fail()],
  ["a gateway", (request: Request) => request.answer(503)],
  ["a hotel's sign-in page", (request: Request) => request.answer(200, "<html>")],
  ["a busy back end", (request: Request) => request.answer(429)],
  ["a fault of the back end", (request: Request) => request.answer(500, { error: "ERR_DATABASE" })],
  ["a gateway without its back end", (request: Request) => request.answer(404, "default backend - 404")],
  ["a gateway with a record", (request: Request) => request.answer(404, { message: "No route matched." })],
])("a refresh that %s answers keeps the session, and the next request tries again", async (_, end) => {
  const page = await signedIn();
  const asked = outcome(page.api.get("/tickets"));
  await (await page.next("GET /tickets")).answer(401, { error: "ERR_SESSION_EXPIRED" });
  await end(await page.next("POST /auth/refresh_token"));
  const failure = await asked;
  // The session goes on, so the person has to hear that this request failed.
  expect(failure).toMatchObject({ silent: false });
  // That would say that there are no such conversations.
  expect(failure.status).not.toBe(404);
  expect(page.state().isAuth).toBe(true);

  // A failed refresh mustn't be kept as the answer for later requests; the next refusal starts a
  // new one.
  const again = outcome(page.api.get("/tickets"));
  await (await page.next("GET /tickets")).answer(401);
  await (await page.next("POST /auth/refresh_token")).answer(200, { token: "t2", user: ana });
  await (await page.next("GET /tickets")).answer(200, "there");
  expect(await again).toBe("there");
});

test("signing out wins over a refresh, and over everything that still arrives", async () => {
  const page = await signedIn();
  const replace = vi.fn();
  vi.stubGlobal("location", { replace, search: "", origin: "http://localhost" });
  const [waiting, other] = [outcome(page.api.get("/tickets")), outcome(page.api.get("/queue"))];
  await (await page.next("GET /tickets")).answer(401);
  const refresh = await page.next("POST /auth/refresh_token");
  const out = page.handleLogout();
  // The refresh succeeds, but only after the sign-out has begun, so t2 is neither stored nor used
  // to repeat GET /tickets.
  await refresh.answer(200, { token: "t2", user: ana });
  await (await page.next("GET /queue")).answer(500);
  // Even the 500 is silent: once somebody is leaving, no failure of the old page concerns them.
  expect(await Promise.all([waiting, other])).toMatchObject([{ silent: true }, { silent: true }]);
  const logout = await page.next("DELETE /auth/logout");
  // The session to be ended is still the one known by t1.
  expect(logout.token).toBe("t1");
  // The back end can't be reached, and yet the token is removed and the page goes to /login.
  await logout.fail();
  await out;
  expect(replace).toHaveBeenCalledWith("/login");
  expect(localStorage.getItem("token")).toBeNull();
  expect(page.sent).toEqual([]);
  // No answer is given to this call and still it resolves: a page that is being left turns a
  // sign-in away without waiting for the back end.
  expect(await page.handleLogin({ email: "", password: "", twoFactorCode: "" })).toEqual({ error: true });
});

test("whoever signs out and closes the window while something is still being saved isn't signed in again", async () => {
  const page = await signedIn();
  const { keepPageUntil } = await import("../browser/reloadGuard");
  // While this save is kept, the sign-out holds back its DELETE, so the window closes before the
  // back end has heard of it.
  void keepPageUntil(page.api.post("/tags", { name: "Fibra" }));
  const out = page.handleLogout();

  // The next page in the same browser: its modules are new, its storage is as the first page left
  // it.
  const next = await loadPage({ keepsStorage: true });
  const restored = next.restoreSession(vi.fn());
  // The new page sends the sign-out that the first one still owed. No refresh follows, which the
  // empty list of calls confirms.
  await (await next.next("DELETE /auth/logout")).answer(200);
  await restored;
  expect([next.state().isAuth, localStorage.getItem("token"), next.calls()]).toEqual([false, null, []]);

  // If that was another tab, whoever signs in there stays when the saving has ended.
  const entered = next.handleLogin({ email: "", password: "", twoFactorCode: "" });
  await (await next.next("POST /auth/login")).answer(200, { token: "t5", user: bia });
  await entered;
  vi.stubGlobal("location", { replace: vi.fn(), search: "", origin: "http://localhost" });
  // Now the first page's save is over and its sign-out goes on. By then the stored token is Bia's,
  // so it must neither remove t5 nor send a DELETE that could end her session.
  await (await page.next("POST /tags")).answer(200);
  await out;
  expect([localStorage.getItem("token"), page.calls()]).toEqual(['"t5"', []]);
});

test("a sign-out that the back end hasn't heard of is told by the next page, which nobody enters by its cookie", async () => {
  // Such an address would normally lead to a refresh even without a stored token, as the end of
  // this test shows. An unheard sign-out has to come before that.
  const page = await loadPage({ address: "/login?central_sso=success&return_path=%2Ftickets" });
  localStorage.setItem("tarvix:unheard-logout", "1");
  // In the first round the DELETE fails and the mark must outlast it, or the second round would
  // ask for a token. In the second round it is heard, and the mark goes.
  for (const isHeard of [false, true]) {
    // The tab may have been closed before the session was gone from here.
    localStorage.setItem("token", '"t1"');
    const restored = page.restoreSession(vi.fn());
    const logout = await page.next("DELETE /auth/logout");
    // There is a stored token, but the page is ending its session and not renewing it.
    expect(page.state().renewing).toBe(false);
    await (isHeard ? logout.answer(200) : logout.fail());
    await restored;
    expect([page.state().isAuth, localStorage.getItem("token"), page.calls()]).toEqual([false, null, []]);
  }
  // With the mark gone, the same address lets the person in again through a refresh.
  const restored = page.restoreSession(vi.fn());
  await (await page.next("POST /auth/refresh_token")).answer(200, { token: "t2", user: ana });
  await restored;
  expect(page.state().isAuth).toBe(true);
});

test("the central panel lets in whoever went there from this tab, though a sign-out is unheard; once", async () => {
  const page = await loadPage({ address: "/login?central_sso=success" });
  localStorage.setItem("tarvix:unheard-logout", "1");
  // Notes that this tab went to the panel, so the return is a fresh sign-in and outweighs the
  // older unheard sign-out.
  page.noteCentralPanel();
  // The first refresh gets no answer. That doesn't use up the permission, so the second attempt
  // asks for a token again and not for a sign-out.
  for (const end of [(r: Request) => r.fail(), (r: Request) => r.answer(200, { token: "t1", user: ana })]) {
    const restored = page.restoreSession(vi.fn());
    await end(await page.next("POST /auth/refresh_token"));
    await restored;
  }
  expect(page.state()).toMatchObject({ isAuth: true, user: ana });

  // The same address later, after another such sign-out; somebody went to the panel, and came back by Back.
  localStorage.setItem("tarvix:unheard-logout", "1");
  page.noteCentralPanel();
  // `persisted` means that the browser shows the page as it was left, so the person came by Back
  // and not through the panel. The note must lapse, and the next restore sends the sign-out.
  window.dispatchEvent(new PageTransitionEvent("pageshow", { persisted: true }));
  const again = page.restoreSession(vi.fn());
  await (await page.next("DELETE /auth/logout")).fail();
  await again;
  expect(page.calls()).toEqual([]);
});

test("the last of two sign-ins decides, and late answers of the former session change nothing", async () => {
  const page = await signedIn();
  const old = outcome(page.api.get("/tickets"));
  const late = await page.next("GET /tickets");
  const first = page.handleLogin({ email: "ana", password: "x", twoFactorCode: "" });
  const firstRequest = await page.next("POST /auth/login");
  // A sign-in goes out without a token, though t1 of the former session still exists.
  expect(firstRequest.token).toBe("");
  const second = page.handleLogin({ email: "bia", password: "x", twoFactorCode: "" });
  // The second sign-in is answered first; the answer to the first comes afterwards and would put
  // Ana in Bia's place if the last answer decided.
  await (await page.next("POST /auth/login")).answer(200, { token: "b1", user: bia });
  await firstRequest.answer(200, { token: "a9", user: ana });
  // This refusal belongs to the session before both sign-ins. It must neither refresh nor end
  // Bia's, and it stays silent.
  await late.answer(401);
  // The overtaken sign-in reports an error although the back end accepted it, so its caller won't
  // go on to the dashboard.
  expect(await Promise.all([first, second])).toEqual([{ error: true }, { success: true }]);
  expect(await old).toMatchObject({ silent: true });
  expect(page.state()).toMatchObject({ isAuth: true, loading: false, user: bia });
  expect(localStorage.getItem("token")).toBe('"b1"');
  expect(page.sent).toEqual([]);
});

test("a sign-in that needs a code stores nothing; a refused one says why", async () => {
  const page = await loadPage();
  const form = { email: "ana", password: "x", twoFactorCode: "" };
  const needsCode = page.handleLogin(form);
  await (await page.next("POST /auth/login")).answer(200, { requiresTwoFactor: true });
  expect(await needsCode).toEqual({ requiresTwoFactor: true });
  // The password alone makes no session: neither a token nor a "userId" may be stored before the
  // code has been accepted.
  expect(localStorage.length).toBe(0);
  const wrong = page.handleLogin({ ...form, twoFactorCode: "1" });
  await (await page.next("POST /auth/login")).answer(401, { error: "ERR_INVALID_CREDENTIALS" });
  expect(await wrong).toEqual({ error: true });
  // The request for a code is no failure, so the one message is that of the refused sign-in.
  expect(toast.error).toHaveBeenCalledOnce();
  expect(page.state()).toMatchObject({ isAuth: false, loading: false });
});

test("without a session a refusal is told and asks for no token", async () => {
  const page = await loadPage();
  const asked = outcome(page.api.post("/resetpasswords", {}));
  // With nobody signed in, a 401 is about the request itself, here a wrong code, and a new token
  // couldn't mend it.
  await (await page.next("POST /resetpasswords")).answer(401, { error: "ERR_WRONG_CODE" });
  expect(await asked).toMatchObject({ status: 401, silent: false });
  expect(page.sent).toEqual([]);
});

test("another server gets no token, and its refusal touches no session", async () => {
  const page = await signedIn();
  const asked = outcome(page.api.get("https://mapas.example/ruas"));
  const request = await page.next("GET https://mapas.example/ruas");
  // The token is meant for the back end alone, so a request to another origin has to go out
  // without it.
  expect(request.token).toBe("");
  // From another server a 401 says nothing about this session, so no refresh follows and the
  // person stays signed in.
  await request.answer(401);
  expect(await asked).toMatchObject({ status: 401 });
  expect(page.sent).toEqual([]);
  expect(page.state().isAuth).toBe(true);
});

// Only a refusal by the back end itself removes the stored token. Without an answer, with a
// foreign one or with a fault, t0 stays and `unreachable` is set, so that the retry which
// `AuthProvider` offers still has a session to restore.
test.each<[what: string, answer: (request: Request) => Promise<void>, after: object, token: string | null]>([
  [
    "accepted",
    (r) => r.answer(200, { token: "t1", user: ana }),
    { isAuth: true, unreachable: false },
    '"t1"',
  ],
  ["refused", (r) => r.answer(401), { isAuth: false, unreachable: false }, null],
  [
    "unknown to the back end",
    (r) => r.answer(404, { error: "ERR_NO_USER_FOUND" }),
    { isAuth: false, unreachable: false },
    null,
  ],
  ["unanswered", (r) => r.fail(), { isAuth: false, unreachable: true }, '"t0"'],
  [
    "answered by something else",
    (r) => r.answer(200, "<html>"),
    { isAuth: false, unreachable: true },
    '"t0"',
  ],
  ["met by a fault", (r) => r.answer(500), { isAuth: false, unreachable: true }, '"t0"'],
])("a stored session that is %s at a page load", async (_, end, after, token) => {
  const page = await loadPage({ token: "t0" });
  const restored = page.restoreSession(vi.fn());
  const refresh = await page.next("POST /auth/refresh_token");
  // With it, the browser would first ask the back end for leave.
  expect(refresh.token).toBe("");
  // Marks the time in which a stored token is being exchanged; it is false again after any
  // outcome.
  expect(page.state().renewing).toBe(true);
  await end(refresh);
  await restored;
  expect(page.state()).toMatchObject({ ...after, restoring: false, renewing: false, loading: false });
  expect(localStorage.getItem("token")).toBe(token);
  // `AuthProvider` draws a page of its own when the server can't be reached, so no toast is due.
  expect(toast.error).not.toHaveBeenCalled();
});

test("a stored token that can't be read counts as none", async () => {
  const page = await loadPage();
  localStorage.setItem("token", "{broken");
  await page.restoreSession(vi.fn());
  // There is nothing to renew, so no refresh is sent, and the unreadable entry is removed.
  expect(page.sent).toEqual([]);
  expect(localStorage.getItem("token")).toBeNull();
});

test("a return from the central sign-on goes on to its address", async () => {
  const address = "/login?central_sso=success&return_path=%2Ftickets%3Fa%3D1";
  const page = await loadPage({ token: "t0", address });
  const goTo = vi.fn();
  const restored = page.restoreSession(goTo);
  // The stored token may be that of whoever was here before.
  expect(page.state().renewing).toBe(false);
  await (await page.next("POST /auth/refresh_token")).answer(200, { token: "t1", user: ana });
  await restored;
  // The query is decoded once: "%2Ftickets%3Fa%3D1" becomes "/tickets?a=1".
  expect(goTo).toHaveBeenCalledExactlyOnceWith("/tickets?a=1");
});

test("the user's record keeps its object while a re-read changes nothing", async () => {
  const page = await signedIn();
  const { user } = page.state();
  const same = page.getCurrentUserInfo();
  // The copy has equal contents but is another object, so keeping the old one takes a comparison
  // of what is inside.
  await (await page.next("GET /auth/me")).answer(200, { ...ana });
  // `useAuth` builds its value anew whenever `user` is another object, which would draw every
  // screen that uses the session again for nothing.
  expect(await same).toBe(user);
  const changed = page.getCurrentUserInfo();
  await (await page.next("GET /auth/me")).answer(200, { ...ana, name: "Ana Maria" });
  expect(await changed).toEqual({ ...ana, name: "Ana Maria" });
  expect(page.state().user.name).toBe("Ana Maria");
});
