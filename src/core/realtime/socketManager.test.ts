// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from "vitest";

type Listener = (...args: unknown[]) => void;

/** Stands in for a connection of the library: the test plays the server. */
class Line {
  listeners = new Map<string, Set<Listener>>();
  managerListeners = new Map<string, Listener>();
  sent: string[] = [];
  /** The token of every attempt, with a mark on repeated ones. */
  attempts: string[] = [];
  /**
   * There is no `active` beside it, so the manager reads undefined there and takes a
   * "connect_error" for a refusal by the server, after which it must try again itself.
   */
  connected = false;
  /**
   * Plays the library's manager. The code under test replaces `opts.query` before it connects
   * again, and `connect` below reads the token from there.
   */
  io = {
    opts: { query: {} as Record<string, string> },
    on: (event: string, listener: Listener) => void this.managerListeners.set(event, listener),
    off: (event: string) => void this.managerListeners.delete(event),
  };

  constructor(query: Record<string, string>) {
    this.io.opts.query = query;
  }
  on(event: string, listener: Listener) {
    if (!this.listeners.has(event)) this.listeners.set(event, new Set());
    this.listeners.get(event)!.add(listener);
  }
  off(event: string, listener: Listener) {
    this.listeners.get(event)?.delete(listener);
  }
  onAny() {}
  offAny() {}
  removeAllListeners() {
    this.listeners.clear();
  }
  emit(command: string, ...params: unknown[]) {
    this.sent.push([command, ...params].join(" "));
  }
  /**
   * Only notes the attempt. The line stands once the test calls `ready`, so a test decides how
   * long a connection is in coming and whether it comes at all.
   */
  connect() {
    const { token, r } = this.io.opts.query;
    this.attempts.push(r ? `${token} again` : String(token));
  }
  /**
   * Tells no listener, so the manager's "disconnect" handler runs only through `drop`.
   */
  disconnect() {
    this.connected = false;
  }

  receive(event: string, ...args: unknown[]) {
    for (const listener of [...(this.listeners.get(event) ?? [])]) listener(...args);
  }
  ready() {
    // Must be set before the event is sent: the manager sends its joins while handling "ready",
    // and only if the socket says it is connected.
    this.connected = true;
    this.receive("ready");
  }
  drop(reason: string) {
    this.connected = false;
    this.receive("disconnect", reason);
  }
}

/**
 * `vi.mock` is moved above the imports, so the array its factory fills has to be created just as
 * early.
 */
const lines = vi.hoisted(() => [] as Line[]);
vi.mock("socket.io-client", () => ({
  io: (_address: string, { query }: { query: Record<string, string> }) => {
    lines.push(new Line(query));
    return lines.at(-1);
  },
}));

const minute = 60_000;
/** A token that runs out so many ms from now. */
function token(name: string, life = 15 * minute) {
  // Shaped like a JWT, with the payload in the middle and `exp` in seconds, hence the division.
  // The name in front keeps two tokens of the same lifetime apart.
  return `${name}.${btoa(JSON.stringify({ exp: (Date.now() + life) / 1000 }))}.x`;
}
/**
 * Writes the session to storage without telling the session store. The manager follows it only at
 * the next `setState` or `getSocket`, which lets tests change token or user behind its back.
 */
function store(stored: string, userId = "1") {
  localStorage.setItem("token", JSON.stringify(stored));
  localStorage.setItem("companyId", "5");
  localStorage.setItem("userId", userId);
}

let manager: typeof import("./socketManager")["socketManager"];
let session: typeof import("../session/sessionStore")["sessionStore"];

// The manager is a single object that looks at the stored session while its module loads. So
// storage is emptied first, and the modules are loaded anew for each test. `lines` is emptied in
// place because the mock keeps pushing to that same array.
beforeEach(async () => {
  vi.useFakeTimers();
  vi.spyOn(console, "warn").mockImplementation(() => undefined);
  lines.length = 0;
  localStorage.clear();
  vi.resetModules();
  manager = (await import("./socketManager")).socketManager;
  session = (await import("../session/sessionStore")).sessionStore;
});
afterEach(() => vi.useRealTimers());

test("a room is joined once for all who need it, again after a reconnection, and left with the last", () => {
  store(token("a"));
  // 5 and "5" are the same company once turned into text, so both wrappers share one line.
  const [ticket, dialog] = [manager.getSocket(5), manager.getSocket("5")];
  const [line] = lines as [Line];
  expect(lines).toHaveLength(1);
  ticket.emit("joinRareBox", "42");
  expect(line.sent).toEqual([]);
  line.ready();
  dialog.emit("joinRareBox", "42");
  // Only the first join of the dialog counts, which brings the room to two holders. Leaving 43,
  // which it never joined, changes nothing.
  dialog.emit("joinRareBox", "42");
  dialog.emit("leaveRareBox", "43");
  expect(line.sent).toEqual(["joinRareBox 42"]);
  line.drop("transport close");
  line.ready();
  // `splice(0)` also empties the list, so what follows sees only newer commands.
  expect(line.sent.splice(0)).toEqual(["joinRareBox 42", "joinRareBox 42"]);
  ticket.disconnect();
  // The second call must not lower the count again. It stays at one for the dialog, whose own
  // leave then sends the command.
  ticket.disconnect();
  expect(line.sent).toEqual([]);
  dialog.emit("leaveRareBox", "42");
  expect(line.sent).toEqual(["leaveRareBox 42"]);
});

test("a wrapper hears of the connection at once and after each reconnection, until it lets go", () => {
  store(token("a"));
  const early = vi.fn();
  manager.getSocket(5).on("connect", early);
  const [line] = lines as [Line];
  line.ready();
  const [socket, ready, event] = [manager.getSocket(5), vi.fn(), vi.fn()];
  socket.on("ready", ready);
  socket.on("company-5-ticket", event);
  expect(early).toHaveBeenCalledTimes(1);
  expect(ready).toHaveBeenCalledTimes(1);
  line.drop("ping timeout");
  line.ready();
  line.receive("company-5-ticket", 1);
  socket.disconnect();
  line.ready();
  line.receive("company-5-ticket", 2);
  // Three for `early`: the first ready, the one after the ping timeout and the one after the other
  // wrapper has let go. `ready` has two: at once when it was added, and after the timeout.
  expect(early).toHaveBeenCalledTimes(3);
  expect(ready).toHaveBeenCalledTimes(2);
  expect(event.mock.calls).toEqual([[1]]);
});

/** A list of the page: what it reads, and what it is told. */
async function openList() {
  const { api } = await import("../http/api");
  const missed = vi.fn();
  manager.getSocket(5).on("missed", missed);
  const read = vi.fn(async (config) => ({ data: [], status: 200, statusText: "", headers: {}, config }));
  void api.get("/tags", { adapter: read });
  // Well below the 1500 ms after which held readings go out without a connection.
  await vi.advanceTimersByTimeAsync(100);
  expect(read).not.toHaveBeenCalled();
  return { read, missed };
}

test("what a page reads waits for the first connection; only what comes after a later one may have been missed", async () => {
  store(token("a"));
  const { read, missed } = await openList();
  const [line] = lines as [Line];
  line.ready();
  await vi.advanceTimersByTimeAsync(0);
  expect(read).toHaveBeenCalledOnce();
  // The first ready still finds readings held and only releases them. The second finds none held,
  // so it reports that something may have been missed.
  expect(missed).not.toHaveBeenCalled();
  line.drop("transport close");
  line.ready();
  expect(missed).toHaveBeenCalledOnce();
});

// Both ways release the readings before any "ready", so the first one that comes counts as late
// and tells of "missed". The 1500 ms are the longest that a reading is held, counted from when it
// first asked.
test.each<[what: string, fail: (line: Line) => unknown]>([
  ["fails", (line) => line.receive("connect_error")],
  ["is silent", () => vi.advanceTimersByTimeAsync(1500)],
])(
  "a first connection that %s keeps nobody from reading, and what was read is told of it later",
  async (_, fail) => {
    store(token("a"));
    const { read, missed } = await openList();
    const [line] = lines as [Line];
    await fail(line);
    await vi.advanceTimersByTimeAsync(0);
    expect(read).toHaveBeenCalledOnce();
    line.ready();
    expect(missed).toHaveBeenCalledOnce();
  },
);

// Each inner list holds the attempts of one line. The same person keeps the line that was opened
// with the old token; another user ID closes it and opens a second.
test.each<[who: string, userId: string, refused: boolean, attempts: string[][]]>([
  ["the same person", "1", false, [["a"]]],
  ["the same person, whose old token is refused meanwhile", "1", true, [["a", "b again"]]],
  ["somebody else", "2", false, [["a"], ["b"]]],
])(
  "the connection opens while the session is being renewed, and serves whom that brings: %s",
  async (_, userId, refused, attempts) => {
    // The faked clock stands still here, so the same call yields the same token again, and long
    // tokens can be compared by their names.
    const names = { [token("a")]: "a", [token("b")]: "b" };
    const named = (attempt: string) => attempt.replace(/^\S+/, (sent) => names[sent] ?? sent);
    store(token("a"));
    session.setState({ renewing: true });
    store(token("b"), userId);
    session.setState({ isAuth: true });
    session.setState({ renewing: false });
    const { read, missed } = await openList();
    // Refused before it was ready, the line goes again at once with the newer token from storage.
    // The readings stay held meanwhile, as the expectation below shows.
    if (refused) lines[0]!.drop("io server disconnect");
    await vi.advanceTimersByTimeAsync(0);
    expect(lines.map((line) => line.attempts.map(named))).toEqual(attempts);
    expect(read).not.toHaveBeenCalled();
    lines.at(-1)!.ready();
    await vi.advanceTimersByTimeAsync(0);
    expect(read).toHaveBeenCalledOnce();
    expect(missed).not.toHaveBeenCalled();
  },
);

test("a renewal that brings nobody ends the connection that opened along with it", () => {
  store(token("a"));
  session.setState({ renewing: true });
  lines[0]!.ready();
  // With neither `isAuth` nor `renewing` set no connection is wanted, so the line is closed and no
  // other takes its place.
  session.setState({ renewing: false });
  expect(lines[0]!.connected).toBe(false);
  expect(lines).toHaveLength(1);
});

test("another company or user gets a connection of their own, without the former handlers and rooms", () => {
  store(token("a"));
  const handler = vi.fn();
  const former = manager.getSocket(5);
  former.on("company-5-ticket", handler);
  former.emit("joinNotification");
  lines[0]!.ready();
  store(token("b"), "2");
  manager.getSocket(5);
  expect(lines.map(({ attempts }) => attempts.length)).toEqual([1, 1]);
  // Closing took all listeners off the former line, so neither an event nor a refusal there
  // reaches a handler or starts another attempt.
  lines[0]!.receive("company-5-ticket");
  lines[0]!.drop("io server disconnect");
  lines[1]!.ready();
  vi.runAllTimers();
  expect(handler).not.toHaveBeenCalled();
  expect(lines[1]!.sent).toEqual([]);
  expect(lines[0]!.attempts).toHaveLength(1);
});

test("without a session there is nothing to hold, and no company touches nobody's connection", () => {
  manager.getSocket(5).on("ready", () => undefined);
  expect(lines).toHaveLength(0);
  store(token("a"));
  manager.getSocket(5);
  lines[0]!.ready();
  // Without a company the caller gets a `NullSocket`, which swallows the command. The open line is
  // neither used nor closed.
  manager.getSocket(undefined).emit("joinNotification");
  expect(lines).toHaveLength(1);
  expect(lines[0]!).toMatchObject({ connected: true, sent: [] });
  session.setState({ isAuth: true });
  expect(lines[0]!.connected).toBe(true);
  session.setState({ isAuth: false });
  expect(lines[0]!.connected).toBe(false);
});

test("a connection that the server closes is tried again ever later, with the token stored by then", async () => {
  store(token("a"));
  // From the second closing on, the line was not ready before, so its token counts as refused and
  // is renewed before the next attempt.
  manager.renewToken = vi.fn(async () => "renewed" as const);
  manager.getSocket(5);
  const [line] = lines as [Line];
  line.ready();
  const waits: number[] = [];
  for (let time = 0; time < 7; time++) {
    line.drop("io server disconnect");
    const start = Date.now();
    const attempts = line.attempts.length;
    while (line.attempts.length === attempts) await vi.advanceTimersByTimeAsync(500);
    waits.push(Date.now() - start);
  }
  // The wait doubles from 1000 ms; the sixth would be 32000 and is cut to 30000. A ready line
  // starts the count afresh, which is why the next wait is 1000 again.
  expect(waits).toEqual([1000, 2000, 4000, 8000, 16000, 30000, 30000]);
  line.ready();
  line.drop("io server disconnect");
  const newer = token("b");
  store(newer);
  await vi.advanceTimersByTimeAsync(1000);
  expect(line.attempts.at(-1)).toBe(`${newer} again`);
  line.drop("transport close");
  await vi.advanceTimersByTimeAsync(minute);
  // The library itself tries again after a lost line.
  expect(line.attempts).toHaveLength(9);
});

test("an automatic reconnection takes the token that was stored meanwhile", () => {
  store(token("a"));
  manager.getSocket(5);
  const [line] = lines as [Line];
  line.ready();
  line.drop("transport close");
  const newer = token("b");
  store(newer);
  // The library connects by itself after this event, so the manager only has to swap the query,
  // and no attempt is counted here.
  line.managerListeners.get("reconnect_attempt")!();
  expect(line.io.opts.query).toEqual({ token: newer, r: "1" });
});

test.each<[when: string, act: (line: Line) => void]>([
  ["on an automatic reconnection", (line) => line.managerListeners.get("reconnect_attempt")!()],
  ["after the server closed the connection", (line) => line.drop("io server disconnect")],
])("an expired token is renewed %s", async (_, act) => {
  store(token("a", minute));
  manager.getSocket(5);
  const [line] = lines as [Line];
  line.ready();
  // Moves the clock past the token's minute without running any timers.
  vi.setSystemTime(Date.now() + 2 * minute);
  const newer = token("b");
  manager.renewToken = async () => {
    store(newer);
    return "renewed";
  };
  act(line);
  // No time passes: an expired token is renewed right away, without the growing wait that a
  // refused one gets.
  await vi.advanceTimersByTimeAsync(0);
  expect(line.attempts.slice(1)).toEqual([`${newer} again`]);
});

test.each<[how: string, refuse: (line: Line) => void]>([
  ["by closing the connection", (line) => line.drop("io server disconnect")],
  ["before there is one", (line) => line.receive("connect_error")],
])(
  "a new token is believed, whatever the clock says; one that the server refuses %s is renewed",
  async (_, refuse) => {
    const behind = token("a", -minute);
    store(behind);
    // `freshToken` makes the manager overlook that this token ran out a minute ago by the local
    // clock. Without it the token would be renewed before the first attempt.
    session.setState({ isAuth: true, freshToken: behind });
    manager.renewToken = vi.fn(async () => "renewed" as const);
    manager.getSocket(5);
    const [line] = lines as [Line];
    expect(line.attempts).toEqual([behind]);
    refuse(line);
    await vi.advanceTimersByTimeAsync(999);
    // The refusal is remembered, but the renewal waits for the first retry after 1000 ms.
    expect(manager.renewToken).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(manager.renewToken).toHaveBeenCalledOnce();
    expect(line.attempts).toHaveLength(2);
  },
);

test("while nobody renews the token the connection waits; a refusal ends the tries", async () => {
  store(token("a", -minute));
  const outcomes = ["unreachable", "unreachable", "refused"] as const;
  const renew = vi.fn(async () => outcomes[renew.mock.calls.length - 1]!);
  // Set before `getSocket`, because opening with an expired token renews it straight away.
  manager.renewToken = renew;
  manager.getSocket(5);
  await vi.advanceTimersByTimeAsync(0);
  expect(renew).toHaveBeenCalledTimes(1);
  // The first two failures are followed by waits of 1000 and 2000 ms. The third answer is
  // "refused", after which nothing more is scheduled.
  await vi.advanceTimersByTimeAsync(1000 + 2000);
  expect(renew).toHaveBeenCalledTimes(3);
  await vi.advanceTimersByTimeAsync(10 * minute);
  expect(renew).toHaveBeenCalledTimes(3);
  expect(lines[0]!.attempts).toEqual([]);
});

test.each<[what: string, hidden: boolean, answers: boolean, told: number[]]>([
  ["reads every so often", false, true, [0, 1, 2, 3]],
  ["waits until somebody looks", true, true, [0, 0, 0, 0]],
  ["asks nothing of a back end that is away altogether", false, false, [0, 0, 0, 0]],
])("without its connection for long, a page %s", async (_, hidden, answers, told) => {
  vi.spyOn(document, "hidden", "get").mockReturnValue(hidden);
  // Takes away the random part of the wait, so the absence counts as long after exactly 10 000 ms:
  // nothing at 9999, the first reading 1 ms later, then one every 20 000.
  vi.spyOn(Math, "random").mockReturnValue(0);
  const { api } = await import("../http/api");
  const asked = vi.fn(async (config) => {
    if (!answers) throw new Error("Network Error");
    return { data: {}, status: 200, statusText: "", headers: {}, config };
  });
  api.defaults.adapter = asked;
  store(token("a"));
  const missed = vi.fn();
  manager.getSocket(5).on("missed", missed);
  const [line] = lines as [Line];
  line.ready();
  await vi.advanceTimersByTimeAsync(minute);
  expect(asked).not.toHaveBeenCalled();

  line.drop("transport close");
  const heard: number[] = [];
  for (const wait of [9999, 1, 20_000, 20_000]) {
    // The tries of the library in between begin no second absence.
    line.drop("transport close");
    await vi.advanceTimersByTimeAsync(wait);
    heard.push(missed.mock.calls.length);
  }
  expect(heard).toEqual(told);
  // The back end is asked before each reading. When it doesn't answer, the three questions are
  // still sent, but nobody is told to read.
  expect(asked).toHaveBeenCalledTimes(hidden ? 0 : 3);

  line.ready();
  await vi.advanceTimersByTimeAsync(minute);
  // One more than before: the return itself tells of "missed" once, and the minute after it adds
  // nothing because the repeated readings have ended.
  expect(missed).toHaveBeenCalledTimes((told.at(-1) ?? 0) + 1);
  line.drop("transport close");
  // Closing must also cancel the absence that has just begun, or its timer would go on asking for
  // a session that is over.
  manager.close();
  await vi.advanceTimersByTimeAsync(minute);
  expect(asked).toHaveBeenCalledTimes(hidden ? 0 : 3);
});

test("without its connection for long, a page also reads what somebody has changed there", async () => {
  const { api } = await import("../http/api");
  api.defaults.adapter = async (config) => ({ data: {}, status: 200, statusText: "", headers: {}, config });
  store(token("a"));
  const missed = vi.fn();
  manager.getSocket(5).on("missed", missed);
  const [line] = lines as [Line];
  const change = async () => {
    // Drops the calls that came from the absence or the return, so only those caused by the two
    // changes are counted.
    missed.mockClear();
    await api.put("/tags/1");
    await api.put("/tags/2");
    // The two changes follow each other within 300 ms and are read together, hence one call and
    // not two.
    await vi.advanceTimersByTimeAsync(1000);
    return missed.mock.calls.length;
  };
  line.ready();
  expect(await change()).toBe(0);
  line.drop("transport close");
  // Past the longest wait of 10 000 ms plus up to 5000 at random, yet well before the next regular
  // reading, so the one call that follows can only come from the changes.
  await vi.advanceTimersByTimeAsync(16_000);
  expect(await change()).toBe(1);
  line.ready();
  expect(await change()).toBe(0);
});
