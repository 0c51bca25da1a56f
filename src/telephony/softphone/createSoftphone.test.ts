// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { mayReload } from "../../core/browser/reloadGuard";
import { createSoftphone, type Softphone } from "./createSoftphone";
import { LostLine, type SipAgentOptions, type SipCall, type SipRefusal } from "./sipAgent";
import type { SoftphoneConfig } from "./softphoneConfig";

/**
 * vi.mock is moved above the imports, and so runs before ordinary constants have a value. What its
 * factories use has to come from vi.hoisted, which runs earlier still.
 */
const get = vi.hoisted(() => vi.fn());
const post = vi.hoisted(() => vi.fn());
/**
 * The list sits in an object because beforeEach replaces it. The mocks look up said.list at the
 * moment of a message, and so write into the list of the current test.
 */
const said = vi.hoisted(() => ({ list: [] as string[] }));
vi.mock("../../core/http/api", () => ({ api: { get, post }, body: ({ data }: { data: unknown }) => data }));
vi.mock("../../core/http/toastError", () => ({
  toastError: (failure: Error) => said.list.push(failure.message),
}));
vi.mock("../../core/notify/toast", () => {
  const say = (text: string) => said.list.push(text);
  return { toast: { success: say, error: say, info: say, warning: say } };
});

const config: SoftphoneConfig = {
  extension: "1001",
  enabled: true,
  canRegister: true,
  canDialExternal: false,
  sipUri: "sip:1001@voz.example",
  sipDomain: "voz.example",
  permissions: { dial: true, transfer: true },
};

/** A call whose other side is the test. */
function createCall(incoming = true) {
  const listeners: Parameters<SipCall["follow"]>[0][] = [];
  // Sets the state before it tells the listeners, so that a listener that looks at the call
  // already finds the new state. Tests call it to play the other side; answer and hangUp go
  // through it as well.
  const become = (next: "established" | "ended", refusal?: SipRefusal) => {
    call.state = next;
    for (const listener of listeners) listener(next, refusal);
  };
  const call = {
    incoming,
    remote: { name: "Marta", number: "1002" },
    state: "waiting" as SipCall["state"],
    follow: (listener: Parameters<SipCall["follow"]>[0]) => listeners.push(listener),
    answer: vi.fn(() => become("established")),
    hangUp: vi.fn(() => become("ended")),
    hold: vi.fn(async () => undefined),
    transfer: vi.fn(async () => undefined),
    sendKey: vi.fn(() => true),
    mute: vi.fn(),
    remoteTracks: () => [],
    become,
  };
  return call;
}

let softphone: Softphone;
let opened: SipAgentOptions[];
let register: () => Promise<void>;
let placed: ReturnType<typeof createCall>[];
const state = () => softphone.store.getState();
/**
 * Even 0 milliseconds run the timers that are due and the promises between them, so a bare
 * settle() lets work that has been started come to its end.
 */
const settle = (ms = 0) => vi.advanceTimersByTimeAsync(ms);
/**
 * Rings at the agent opened last, since after a reconnection the older ones no longer stand for
 * the telephone.
 */
const ring = (call = createCall()) => {
  opened.at(-1)?.onIncoming(call);
  return call;
};

beforeEach(async () => {
  vi.useFakeTimers();
  vi.spyOn(console, "warn").mockImplementation(() => undefined);
  localStorage.clear();
  said.list = [];
  opened = [];
  placed = [];
  // The agent below calls this variable through a function of its own, so a test can replace it
  // and change the answer for agents that are already open too.
  register = async () => undefined;
  get.mockImplementation(async () => ({ data: config }));
  post.mockImplementation(async () => ({ data: {} }));
  vi.stubGlobal(
    "Audio",
    class {
      play = async () => undefined;
    },
  );
  vi.stubGlobal("MediaStream", class {});
  vi.stubGlobal("navigator", { mediaDevices: { getUserMedia: async () => ({ getTracks: () => [] }) } });
  softphone = createSoftphone({
    scope: "2:7",
    autoRegister: true,
    // Keeps the options of each opening. A try to register opens a new agent, so the length of
    // this list counts the tries, and its entries let a test ring or lose the line.
    openAgent: async (options) => {
      opened.push(options);
      return {
        register: () => register(),
        unregister: async () => undefined,
        stop: () => undefined,
        call: () => {
          const call = createCall(false);
          placed.push(call);
          return call;
        },
      };
    },
  });
  softphone.start();
  // Lets the first registration finish: a test begins with a registered extension and one opened
  // agent, and the counts below include that one.
  await settle();
});

afterEach(() => {
  softphone.stop();
  vi.useRealTimers();
});

test("a lost extension comes back by itself, after ever longer breaks, and then within a minute", async () => {
  expect(state()).toMatchObject({ registered: true, status: "registrado" });
  opened[0]?.onLost("fim");
  register = async () => {
    throw new LostLine("fim");
  };
  // Seconds before the next try: five breaks that grow by two, and then a minute each time.
  const breaks = [2, 4, 6, 8, 10, 60, 60, 60];
  for (const [place, seconds] of breaks.entries()) {
    expect(state()).toMatchObject({ registered: false, status: "reconectando" });
    // Stops one millisecond short of the break, where nothing may have been opened yet. In the
    // first round there is 1 agent after 1999 ms and 2 after 2000 ms.
    await settle(seconds * 1000 - 1);
    expect(opened).toHaveLength(place + 1);
    await settle(1);
    expect(opened).toHaveLength(place + 2);
  }
  // Each reading of the settings tries at once, such as when somebody comes back to the page.
  await softphone.loadSoftphoneConfig();
  // One agent from the start, eight from the breaks and one from reading the settings make ten.
  // The next break brings the eleventh, which succeeds, and ten quiet minutes after it add none.
  expect(opened).toHaveLength(10);
  register = async () => undefined;
  await settle(60_000);
  expect(state().registered).toBe(true);
  await settle(600_000);
  expect(opened).toHaveLength(11);
});

test.each([
  ["refused", async () => undefined],
  ["signed off", async () => softphone.unregisterExtension()],
])("a lost extension that is %s meanwhile isn't tried again", async (_what, end) => {
  register = async () => {
    throw new LostLine("fim");
  };
  opened[0]?.onLost("fim");
  await settle(60_000);
  await end();
  // An error that isn't a LostLine counts as a refusal, and that ends the tries. In the second
  // case the extension has been signed off before, so it must not get this far.
  register = async () => {
    throw new Error("403 Forbidden");
  };
  await softphone.loadSoftphoneConfig();
  await settle();
  // Counted once the refusal or the signing off has taken effect. Twenty minutes and another
  // reading of the settings must leave it as it is.
  const tries = opened.length;
  await settle(600_000);
  await softphone.loadSoftphoneConfig();
  await settle(600_000);
  expect(opened).toHaveLength(tries);
  expect(state().registered).toBe(false);
});

test("whoever signs their telephone off stays signed off, also when it had given up before", async () => {
  register = async () => {
    throw new LostLine("fim");
  };
  opened[0]?.onLost("fim");
  // The tries come 2, 6, 12, 20 and 30 seconds after the loss, and the next one at 90. Registering
  // by hand after 60 seconds therefore falls into the long break.
  await settle(60_000);
  register = async () => undefined;
  await softphone.registerExtension({ force: true, skipDeviceLoad: true });
  expect(state().registered).toBe(true);
  // The tries that failed by themselves have said nothing; just the registration that a person
  // asked for is announced.
  expect(said.list).toEqual(["Ramal registrado."]);
  await softphone.unregisterExtension();
  await softphone.loadSoftphoneConfig();
  await settle();
  expect(state().registered).toBe(false);
});

test("a refused extension isn't tried again by itself, and says why", async () => {
  register = async () => {
    throw new Error("403 Forbidden");
  };
  await softphone.registerExtension({ force: true, skipDeviceLoad: true });
  await settle(60_000);
  expect(opened).toHaveLength(2);
  expect(state()).toMatchObject({ status: "erro", lastError: "403 Forbidden" });
});

test("new settings wait for the end of a call, and make a new telephone then", async () => {
  const call = ring();
  await softphone.answerIncoming();
  get.mockImplementation(async () => ({ data: { ...config, sipPassword: "nova" } }));
  await softphone.loadSoftphoneConfig();
  await softphone.registerExtension({ force: true });
  // Neither the new password nor a forced registration may replace the agent while it carries a
  // call. The second one is opened when the call has ended, with the password read meanwhile.
  expect(opened).toHaveLength(1);
  expect(state()).toMatchObject({ established: true, status: "em chamada" });
  call.become("ended");
  await settle();
  expect(opened.map(({ password }) => password)).toEqual([undefined, "nova"]);
});

test("the next call takes the servers for its sound as they are now", async () => {
  const iceServers = [{ urls: "turn:voz.example", username: "1001", credential: "nova" }];
  get.mockImplementation(async () => ({ data: { ...config, iceServers } }));
  await softphone.loadSoftphoneConfig();
  expect(opened).toHaveLength(1);
  // The open agent holds a function here, not a copy, so it hands out the new servers without
  // being opened again. Changed servers alone are no reason for a new registration.
  expect(opened[0]?.peerConnection()).toMatchObject({ iceServers });
});

test("a second caller hears that the line is busy, and nothing of a call is left when it ends", async () => {
  const call = ring();
  const second = ring();
  // 486 is SIP's "Busy Here". The first call goes on ringing and is the one answered below.
  expect(second.hangUp).toHaveBeenCalledWith(486);
  // Not awaited, so that the second press comes while the first is still fetching the microphone.
  // Both together may answer the call once.
  void softphone.answerIncoming();
  await softphone.answerIncoming();
  await settle();
  expect(call.answer).toHaveBeenCalledOnce();
  softphone.toggleMute();
  await softphone.toggleHold();
  softphone.pressKey("5");
  // The number stays empty: a key pressed during a call is meant for the other side and must not
  // be left in the field for the next number.
  expect(state()).toMatchObject({ muted: true, held: true, number: "" });
  call.become("ended");
  expect(state()).toMatchObject({
    call: null,
    muted: false,
    held: false,
    startedAt: null,
    status: "registrado",
  });
});

test("a call is taken once, though the other side is slow to hear of it, and holds the page", async () => {
  const call = ring();
  // Answering leaves the call in "waiting" here, so its state can't tell the second press that the
  // call has been taken already.
  call.answer.mockImplementation(() => undefined);
  await softphone.answerIncoming();
  await softphone.answerIncoming();
  expect(call.answer).toHaveBeenCalledOnce();
  expect(mayReload()).toBe(false);
  call.become("ended");
  expect(mayReload()).toBe(true);
});

test("the devices have names from the start, and nobody is asked for the microphone", async () => {
  const getUserMedia = vi.fn();
  const device = { kind: "audioinput", deviceId: "a", label: "Fone" };
  // So does a browser name what it keeps back.
  const hidden = { kind: "audiooutput", deviceId: "", label: "" };
  vi.stubGlobal("navigator", {
    mediaDevices: { getUserMedia, enumerateDevices: async () => [device, hidden] },
  });
  // The softphone was started with another navigator, so it has to start again to read these
  // devices.
  softphone.stop();
  softphone.start();
  await settle();
  // The output without an id is left out, as nothing could choose it.
  expect(state()).toMatchObject({ inputs: [{ id: "a", label: "Fone" }], outputs: [] });
  expect(getUserMedia).not.toHaveBeenCalled();
});

test("without a microphone a call goes on ringing", async () => {
  vi.stubGlobal("navigator", {
    mediaDevices: {
      // Browsers reject with this name when the microphone is denied. The message is empty, so the
      // text that is shown has to come from the name.
      getUserMedia: () => Promise.reject(Object.assign(new Error(""), { name: "NotAllowedError" })),
    },
  });
  const call = ring();
  await softphone.answerIncoming();
  expect(call.answer).not.toHaveBeenCalled();
  // The invitation is kept, so the call can still be answered once the microphone is allowed.
  expect(state().invitation).toBe(call);
  expect(said.list.at(-1)).toMatch(/^O navegador bloqueou o microfone/);
});

test.each<[string, Partial<SoftphoneConfig>, string, string]>([
  ["nothing", {}, "()", "Informe o numero para discar."],
  [
    "what the user may not",
    { permissions: { dial: false } },
    "1002",
    "Seu usuario nao tem permissao para discar.",
  ],
  ["a customer", {}, "1132145566", "Este ramal nao esta liberado"],
])("%s can't be dialled", async (_what, changes, number, text) => {
  softphone.store.setState({ number, config: { ...config, ...changes } });
  await softphone.dialNumber();
  expect(said.list.at(-1)).toContain(text);
  expect(placed).toHaveLength(0);
});

test("a call that the exchange doesn't take directly comes back, and is answered by itself", async () => {
  softphone.store.setState({ number: "100 2" });
  await softphone.dialNumber();
  placed[0]?.become("ended", { code: 488, reason: "Not Acceptable Here" });
  await settle();
  // The space typed into "100 2" is gone. The 488 isn't told as a failure: the server is asked to
  // place the call instead, and the exchange then rings here.
  expect(post).toHaveBeenCalledWith("/telephony/softphone/originate", { phone: "1002" });
  const callback = ring();
  // The call was asked for here, so it isn't offered as an invitation but answers itself.
  expect(state().invitation).toBeNull();
  await settle();
  expect(callback.answer).toHaveBeenCalledOnce();
  callback.become("ended");

  // One callback uses the expectation up. The next caller has to wait for a person, even right
  // afterwards.
  const customer = ring();
  await settle();
  expect(customer.answer).not.toHaveBeenCalled();
});

test("an expected callback lapses after a minute, and is nobody else's", async () => {
  // The softphone under test has the scope "2:7", so this entry belongs to another one and must
  // not make it answer.
  const dial = { targetNumber: "1002", startedAt: Date.now(), scope: "2:8" };
  localStorage.setItem("tarvix.telephony.pendingCallbackDial", JSON.stringify(dial));
  const other = ring();
  await settle();
  expect(other.answer).not.toHaveBeenCalled();
  other.become("ended");

  softphone.store.setState({ number: "1002", config: { ...config, dialMode: "AMI_callback" } });
  await softphone.dialNumber();
  await settle(60_001);
  const late = ring();
  await settle();
  expect(late.answer).not.toHaveBeenCalled();
});

test("a callback is taken by the tab that asked for it, and by another one only where that doesn't ring", async () => {
  const dial = { targetNumber: "1002", startedAt: Date.now(), scope: "2:7" };
  const ringHere = async () => {
    // Written straight into the storage, as another tab would do it. This softphone finds the
    // expectation but hasn't dialled, so it holds back for the first 500 milliseconds.
    localStorage.setItem("tarvix.telephony.pendingCallbackDial", JSON.stringify(dial));
    const call = ring();
    await settle(500);
    expect(call.answer).not.toHaveBeenCalled();
    return call;
  };
  const taken = await ringHere();
  // The other tab has taken the call, which ends the ringing here. Nothing may be answered after
  // that, and nobody is told of a failure.
  taken.become("ended");
  await settle(1000);
  expect(taken.answer).not.toHaveBeenCalled();
  expect(said.list).toEqual([]);

  const left = await ringHere();
  // After 1500 milliseconds in all the call still rings, so the tab that dialled isn't taking it
  // and this one does.
  await settle(1000);
  expect(left.answer).toHaveBeenCalledOnce();
});

test("refusals are told with their reason, one's own hanging up isn't", async () => {
  softphone.store.setState({ number: "1002" });
  await softphone.dialNumber();
  placed[0]?.become("ended", { code: 404, reason: "Not Found" });
  await softphone.dialNumber();
  // Ends the second call without a refusal, so the list below holds the message of the first one
  // alone. The number stays in the field for another try.
  softphone.hangUp();
  expect(said.list).toEqual([
    "PABX recusou a chamada (404 Not Found). Verifique tronco, rota de saida ou chip GSM.",
  ]);
  expect(state().number).toBe("1002");
});
