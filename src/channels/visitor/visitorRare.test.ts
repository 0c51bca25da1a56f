// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { openApi } from "../../core/http/api";
import { createVisitorRare } from "./visitorRare";

/**
 * One request as a spy caught it. A GET is recorded with data undefined, and that is how the
 * answers tell a poll of the messages from a text being sent to the same path.
 */
interface Call {
  path: string;
  data: unknown;
  headers: Record<string, string>;
}
/**
 * May return a value, throw, or return a promise that settles late or not at all, since the spies
 * await whatever comes.
 */
type Answer = (call: Call) => unknown;

/**
 * Has the form of an HTTP failure that did get an answer. Without a key, data is undefined, so
 * only the status is left to judge by.
 */
const refusal = (status: number, error?: string) =>
  Object.assign(new Error(), { response: { status, data: error && { error } } });
const agent = (id: number) => ({ id, senderType: "agent", body: `Mensagem ${id}` });

/** What the back end answers, by the end of the path. A thrown thing is a failure. */
let answers: Record<string, Answer>;
let calls: Call[];
/**
 * Set by open() and called after each test. A test that opens twice has to close the first one
 * itself, because only the latest is kept here.
 */
let close: () => void;

beforeEach(() => {
  // Has to come before open(), whose polls, retries and delays must all be set on the fake clock.
  vi.useFakeTimers();
  localStorage.clear();
  sessionStorage.clear();
  calls = [];
  // Numbers the sessions s1, s2 and so on, so that a test can tell a replaced session from the one
  // before it.
  let sessions = 0;
  answers = {
    config: () => ({ name: "Site", initialMessage: "Olá!" }),
    sessions: () => ({ sessionToken: `s${++sessions}` }),
    messages: ({ data }) => (data ? { id: 50, senderType: "visitor", ...(data as object) } : []),
    media: () => ({ id: 60, senderType: "visitor", messageType: "file" }),
    end: () => ({}),
  };
  // Records the call before answering it, so a request that is refused or stays pending is counted
  // too.
  const answer = async (path: string, data: unknown, headers: Record<string, string>) => {
    const call = { path, data, headers };
    calls.push(call);
    // The last part of the path picks the answer: "/public/webchat/t%2F1/sessions/s0/end" gives
    // "end". What an answer throws becomes a rejection here, as with a real request.
    return { data: await answers[path.split("/").at(-1)!]!(call) };
  };
  vi.spyOn(openApi, "get").mockImplementation((path, options) =>
    answer(path, undefined, options?.headers as Record<string, string>),
  );
  vi.spyOn(openApi, "post").mockImplementation((path, data, options) =>
    answer(path, data, options?.headers as Record<string, string>),
  );
});
afterEach(() => {
  // Clears the poll interval while the clock that made it is still in place, and takes the
  // listeners off the window, which the tests share.
  close();
  vi.useRealTimers();
});

/**
 * With 0 no time goes by, but pending promises and timers already due get their turn.
 */
const pass = (ms = 0) => vi.advanceTimersByTimeAsync(ms);

async function open({ linkMode = true, stored = "" } = {}) {
  // Must be stored before the store is created, which reads the session only then. The key has the
  // token as it is, while paths have it encoded.
  if (stored) localStorage.setItem("webchat:t/1:session", stored);
  const rare = createVisitorRare({ token: "t/1", linkMode, linkCode: "k9" });
  close = rare.open();
  await pass();
  return { rare, state: rare.store.getState, set: rare.store.setState };
}
/**
 * Only beginnings end in "/sessions"; polls, texts and the end have more after it.
 */
const started = () => calls.filter(({ path }) => path.endsWith("/sessions"));

test("a link begins the conversation by itself, and not again after its end", async () => {
  const { rare, state } = await open();
  expect(started()).toEqual([
    {
      path: "/public/webchat/t%2F1/sessions",
      data: { name: "", phone: "", email: "", link: "k9" },
      headers: { "X-Webchat-Mode": "link" },
    },
  ]);
  expect(localStorage.getItem("webchat:t/1:session")).toBe("s1");
  rare.endWebchatSession();
  // Long enough for three polls, had the interval outlived the conversation.
  await pass(9000);
  expect([state().ended, state().sessionToken, started().length]).toEqual([true, "", 1]);
  expect(localStorage.getItem("webchat:t/1:session")).toBeNull();
  rare.beginAgain();
  await pass();
  expect(state().sessionToken).toBe("s2");
});

test.each([
  ["with a question to ask", true, { requireName: true }],
  ["without a link", false, {}],
])("%s, the visitor begins", async (_, linkMode, asked) => {
  answers.config = () => ({ name: "Site", ...asked });
  await open({ linkMode });
  expect(started()).toEqual([]);
});

test("a new session that the back end doesn't know is replaced once", async () => {
  answers.messages = () => {
    throw refusal(404, "ERR_SESSION_NOT_FOUND");
  };
  const { rare, state } = await open();
  await pass(9000);
  // The first is s1, which no poll ever found, and the second is s2, begun as its replacement.
  // When s2 is unknown as well, the error is set, and that keeps startByItself from asking for a
  // third.
  expect(started()).toHaveLength(2);
  expect(state()).toMatchObject({ sessionToken: "", error: "Não foi possível iniciar o atendimento." });
  answers.messages = () => [];
  await rare.startWebchatSession();
  await pass(3000);
  expect(state()).toMatchObject({ sessionToken: "s3", error: "" });
  // A gateway's word for a back end that starts anew.
  answers.messages = () => {
    throw refusal(404);
  };
  await pass(3000);
  expect(state().sessionToken).toBe("s3");
});

test("the first answer is no news; what agents write afterwards is", async () => {
  const told = vi.spyOn(window.parent, "postMessage").mockImplementation(() => undefined);
  // A top that differs from the window itself makes isFramed true, so news goes to the parent
  // instead of being played here.
  vi.spyOn(window, "top", "get").mockReturnValue(null);
  let list: unknown[] = [agent(1), { id: "initial", senderType: "agent" }];
  answers.messages = () => list;
  await open({ linkMode: false, stored: "s0" });
  list = [...list, agent(2), agent(3), null, { id: 4, senderType: "visitor" }];
  // Two polls. The first finds 2 and 3 new and tells of both in one message; the second finds
  // their ids in seen and tells nothing. The null and the visitor's own message don't count.
  await pass(6000);
  expect(told.mock.calls).toEqual([[{ type: "tarvix:nova-mensagem", count: 2, sound: true }, "*"]]);
});

test("a text that couldn't be sent comes back, before what is being typed by then", async () => {
  const { rare, state, set } = await open();
  answers.messages = ({ data }) => {
    if (data) throw refusal(400, "Espere um pouco.");
    return [];
  };
  // A button that takes no focus ends no word.
  set({ draft: " Oi ", composing: true });
  void rare.sendWebchatText();
  expect(state().draft).toBe("");
  await pass();
  // Into an empty field the text comes back with its spaces as typed. Before another text it is
  // trimmed and joined with one space, as in "Oi Outra" below.
  expect(state()).toMatchObject({ draft: " Oi ", error: "Espere um pouco." });
  void rare.sendWebchatText();
  // The keyboard has the word in hand.
  set({ draft: "Out", composing: true });
  await pass();
  expect(state().draft).toBe("Out");
  set({ draft: "Outra", composing: false });
  expect(state().draft).toBe("Oi Outra");
});

test("texts go one after another, and come back together when one of them fails", async () => {
  const { rare, state, set } = await open();
  const late: { body: string; arrive: () => void; fail: () => void }[] = [];
  const arrived: unknown[] = [];
  answers.messages = ({ data }) => {
    if (!data) return arrived;
    const message = { id: late.length + 1, senderType: "visitor", ...(data as { body: string }) };
    return new Promise((resolve, reject) => {
      // Puts the message into the list that polls get, and answers with it: push gives the new
      // length, so one less is its place. After fail the promise is settled already, so a later
      // arrive only changes the list, just as when an answer gets lost.
      const arrive = () => resolve(arrived[arrived.push(message) - 1]);
      const fail = () => reject(Object.assign(new Error("Network Error"), { isAxiosError: true }));
      late.push({ body: message.body, arrive, fail });
    });
  };
  for (const draft of ["Um", "Dois", "Três"]) {
    set({ draft });
    void rare.sendWebchatText();
  }
  set({ draft: "Quat" });
  late[0]?.arrive();
  await pass();
  // "Três" still waits in the queue, because "Dois" has no answer yet.
  expect(late.map(({ body }) => body)).toEqual(["Um", "Dois"]);
  late[1]?.fail();
  await pass();
  expect(state()).toMatchObject({ draft: "Dois Três Quat", error: "Não foi possível enviar." });
  // It was only the answer that got lost.
  set({ draft: "Dois Três Quatro" });
  late[1]?.arrive();
  await pass(3000);
  // The poll finds "Dois" under an id that wasn't there before it was sent, so it is cut from the
  // front of the field and the error goes with it.
  expect(state()).toMatchObject({ draft: "Três Quatro", error: "" });
  expect(late).toHaveLength(2);
});

test("a text that has arrived although its answer was lost isn't offered to be sent again", async () => {
  const { rare, state, set } = await open();
  const mine = (id: number) => ({ id, senderType: "visitor", body: "Oi" });
  let list = [mine(1)];
  answers.messages = ({ data }) => {
    if (data) throw Object.assign(new Error("Network Error"), { isAxiosError: true });
    return list;
  };
  // The older "Oi" has to be on the screen before the same text is sent. Its id 1 is then among
  // those noted before the sending and can't pass for the new one; only id 2 can.
  await pass(3000);
  set({ draft: "Oi " });
  void rare.sendWebchatText();
  await pass(3000);
  expect(state()).toMatchObject({ draft: "Oi ", error: "Não foi possível enviar." });
  list = [...list, mine(2)];
  await pass(3000);
  expect(state()).toMatchObject({ draft: "", error: "" });
});

test("a visitor who presses again at once sends nothing twice that has arrived", async () => {
  const { rare, state, set } = await open();
  const list: unknown[] = [];
  answers.messages = ({ data }) => {
    // The list is copied when the poll is asked and delivered 500 ms later, which leaves time to
    // press again while the poll is under way.
    if (!data) return new Promise((resolve) => setTimeout(resolve, 500, [...list]));
    list.push({ id: list.length + 1, senderType: "visitor", ...(data as object) });
    if (list.length === 2) return list.at(-1);
    throw Object.assign(new Error("Network Error"), { isAxiosError: true });
  };
  set({ draft: "1" });
  await rare.sendWebchatText();
  expect(state().draft).toBe("1");
  // This press first waits for a poll. The poll shows that "1" has arrived, so it is dropped from
  // the queue and only "Oi" is sent.
  void rare.sendWebchatText();
  set({ draft: "Oi" });
  void rare.sendWebchatText();
  await pass(3000);
  expect(list).toMatchObject([{ body: "1" }, { body: "Oi" }]);
  expect(state()).toMatchObject({ draft: "", error: "" });
  // An option, likewise.
  const press = () => void rare.chooseWebchatOption(agent(9), { id: 2, title: "Boleto" });
  press();
  await pass(100);
  // The first press got a network error and is still waiting for its poll, so the option counts as
  // underway and this press does nothing.
  press();
  await pass(3000);
  expect([list.length, state().error]).toEqual([3, ""]);
});

test("a step on the site around loses no text, and sends none twice", async () => {
  const first = await open();
  let list: unknown[] = [{ id: 1, senderType: "visitor", body: "Um" }];
  answers.messages = ({ data }) => (data ? new Promise(() => undefined) : list);
  await pass(3000);
  for (const draft of ["Um", "Dois"]) {
    first.set({ draft });
    void first.rare.sendWebchatText();
  }
  first.set({ draft: "Tr" });
  window.dispatchEvent(new Event("pagehide"));
  close();
  const { state } = await open();
  // "Um" was on its way and is kept apart from the draft with the ids known before it; "Dois" was
  // only queued and goes back before "Tr".
  expect(state().draft).toBe("Dois Tr");
  // Only what was on its way has arrived as a rule.
  await pass(6000);
  expect(state().draft).toBe("Um Dois Tr");
  list = [...list, { id: 2, senderType: "visitor", body: "Um" }];
  await pass(3000);
  expect(state().draft).toBe("Dois Tr");
});

test("whoever ends a conversation and closes the page at once leaves nothing to the next visitor", async () => {
  const { rare, state, set } = await open({ linkMode: false, stored: "s0" });
  answers.messages = ({ data }) => (data ? new Promise(() => undefined) : []);
  set({ draft: "Um" });
  void rare.sendWebchatText();
  set({ draft: "Do" });
  void rare.endWebchatSession();
  // Whoever only looks at another tab may think better of it.
  window.dispatchEvent(new Event("visibilitychange"));
  expect(state()).toMatchObject({ ending: true, sessionToken: "s0" });
  // As the end was already asked for, this second call waits for nothing. The request goes out and
  // the session and draft are cleared before the handler stores what was typed, so it stores an
  // empty text.
  window.dispatchEvent(new Event("pagehide"));
  expect(calls.at(-1)?.path).toBe("/public/webchat/t%2F1/sessions/s0/end");
  close();
  const next = await open({ linkMode: false });
  expect(next.state()).toMatchObject({ sessionToken: "", draft: "" });
});

test("a refusal stays on the screen beside a file that was sent without a text", async () => {
  const { rare, state, set } = await open();
  answers.messages = ({ data }) => {
    if (data) throw refusal(429, "Aguarde um instante.");
    return [{ id: 60, senderType: "visitor", messageType: "file" }];
  };
  set({ draft: "Oi" });
  void rare.sendWebchatText();
  // A refusal is an answer, so the text isn't held as doubtful, and neither of these two polls
  // clears the error.
  await pass(6000);
  expect(state()).toMatchObject({ draft: "Oi", error: "Aguarde um instante." });
});

test("a conversation that was begun anew in another tab is gone on with in both", async () => {
  const { rare, state, set } = await open({ linkMode: false, stored: "s0" });
  // Does what the other tab would do. The store here still holds s0, and because the two differ,
  // losing s0 leaves s9 in place.
  localStorage.setItem("webchat:t/1:session", "s9");
  answers.messages = ({ path, data }) => {
    if (data) return new Promise(() => undefined);
    if (path.includes("s0")) throw refusal(404, "ERR_SESSION_NOT_FOUND");
    return [agent(1)];
  };
  set({ draft: "Oi" });
  void rare.sendWebchatText();
  await pass(3000);
  expect(state()).toMatchObject({ sessionToken: "s9", messages: [agent(1)], draft: "Oi" });
  expect(localStorage.getItem("webchat:t/1:session")).toBe("s9");
});

test("an option is sent once until it is answered, and leaves alone what is typed", async () => {
  const { rare, state, set } = await open();
  const late: ((message: unknown) => void)[] = [];
  answers.messages = ({ data }) => (data ? new Promise((resolve) => late.push(resolve)) : []);
  const sent = () => calls.flatMap(({ data, path }) => (data && path.endsWith("/messages") ? [data] : []));
  const yes = { id: 3, title: "Sim" };
  set({ draft: "Outra" });
  for (const message of [agent(1), agent(1), agent(2)]) void rare.chooseWebchatOption(message, yes);
  await pass();
  // The option's id is sent, not its title. The same option below the same message counts once,
  // below another message it is a choice of its own.
  expect(sent()).toEqual([{ body: "3" }, { body: "3" }]);
  late[0]?.({ id: 7, senderType: "visitor" });
  await pass();
  void rare.chooseWebchatOption(agent(1), yes);
  void rare.chooseWebchatOption(agent(2), yes);
  // The choice below message 1 was answered and may be made again; the one below message 2 is
  // still underway.
  expect(sent()).toHaveLength(3);
  expect(state()).toMatchObject({ draft: "Outra", error: "" });
});

test("in a frame, the site around is named whatever the address says", async () => {
  vi.spyOn(window, "top", "get").mockReturnValue(null);
  vi.spyOn(document, "referrer", "get").mockReturnValue("https://loja.example/");
  await open({ linkMode: true });
  // Without this the loop below would pass on an empty list.
  expect(calls.length).toBeGreaterThan(1);
  for (const { headers } of calls) expect(headers).toEqual({ "X-Webchat-Parent": "https://loja.example/" });
});

test("a file takes the text along and leaves what is typed meanwhile", async () => {
  const { rare, state, set } = await open();
  // Sets the size on the object itself, so no 10 MB have to be made.
  const file = (size: number) => Object.defineProperty(new File([], "a.pdf"), "size", { value: size });
  await rare.sendWebchatFile(file(10 * 1024 * 1024 + 1));
  expect(state().error).toBe("Arquivo maior que 10 MB.");
  set({ draft: "O boleto " });
  const sent = rare.sendWebchatFile(file(10 * 1024 * 1024));
  expect(state()).toMatchObject({ uploading: true, error: "", draft: "" });
  set({ draft: "Outra" });
  await sent;
  // The poll after a sending waits 800 ms on the fake clock, so the upload is still the last call.
  const form = calls.at(-1)?.data;
  expect(form instanceof FormData && form.get("body")).toBe("O boleto");
  expect(state()).toMatchObject({ uploading: false, draft: "Outra" });
});

test("what is answered to an ended conversation changes nothing in the next one", async () => {
  const { rare, state } = await open();
  const late: ((message: unknown) => void)[] = [];
  answers.messages = ({ data }) => (data ? new Promise((resolve) => late.push(resolve)) : []);
  void rare.chooseWebchatOption(agent(1), { id: 3, title: "Sim" });
  await pass();
  // Only texts and files hold up the end, so the unanswered option doesn't delay it.
  await rare.endWebchatSession();
  rare.beginAgain();
  await pass();
  // Belongs to s1, which is no longer the current talk, so deliver drops it.
  late[0]?.({ id: 8, senderType: "visitor", body: "Oi" });
  await pass(9000);
  expect(state()).toMatchObject({ sessionToken: "s2", messages: [] });
});

test.each([
  ["ends once what was sent before has arrived", 1, false, ["Um", "Dois", "end"], { ended: true, draft: "" }],
  ["goes on when that fails", 1, true, ["Um"], { ended: false, ending: false, draft: "Um Dois Tr" }],
  ["ends at once at the second press", 2, false, ["Um", "end"], { ended: true }],
])("a conversation %s", async (_what, presses, fails, arrived, then) => {
  const { rare, state, set } = await open();
  answers.messages = async ({ data }) => {
    if (data) await new Promise((resolve) => setTimeout(resolve, 500));
    if (data && fails) throw refusal(429, "Aguarde um instante.");
    return data ? { id: calls.length, senderType: "visitor", ...(data as object) } : [];
  };
  for (const draft of ["Um", "Dois"]) {
    set({ draft });
    void rare.sendWebchatText();
  }
  set({ draft: "Tr" });
  for (let press = 0; press < presses; press++) void rare.endWebchatSession();
  // Two sendings of 500 ms, one after the other, fit in. In the second case "Um" fails at 500 ms,
  // which also takes back the wish to end, so "Dois" isn't sent.
  await pass(2000);
  const sent = calls.flatMap(({ path, data }) => {
    if (path.endsWith("/end")) return ["end"];
    return path.endsWith("/messages") && data ? [(data as { body: string }).body] : [];
  });
  expect(sent).toEqual(arrived);
  expect(state()).toMatchObject(then);
});

test.each([
  [403, "Este rare não está liberado neste site."],
  [500, "Atendimento indisponível no momento."],
])("a widget refused with %i says so and asks nothing more", async (status, text) => {
  answers.config = () => {
    throw refusal(status, "ERR");
  };
  const { state } = await open({ stored: "s0" });
  // The stored session was polled once before the refusal came; the refusal then stops the
  // interval.
  const asked = calls.length;
  await pass(9000);
  expect(state().error).toBe(text);
  expect(calls).toHaveLength(asked);
});
