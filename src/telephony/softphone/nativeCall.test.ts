/*
 * Checks the call functions of nativeCall against a fake plugin that a stubbed window.phoneShell
 * hands out. Each test stubs the window before it imports the module and calls it, since the first
 * lookup is kept. The fake's listener and its late handle are driven by hand through press and
 * handleArrives.
 */
import { beforeEach, expect, test, vi } from "vitest";

/** The plugin is looked up once per page, so every test is a page of its own. */
const freshPage = async () => {
  // Otherwise the browser test's lookup, which found no plugin, would be kept for the tests after
  // it.
  vi.resetModules();
  return import("./nativeCall");
};

const remove = vi.fn();
let press: (event: { action: string }) => void;
let handleArrives: (handle: { remove: () => void }) => void;
const plugin = {
  startService: vi.fn(async () => undefined),
  showIncoming: vi.fn(async () => {
    // If this rejection got through, awaiting showIncomingCall would fail the test.
    throw new Error("no permission");
  }),
  audioMode: vi.fn(async () => undefined),
  addListener: vi.fn((_event: string, handler: typeof press) => {
    press = handler;
    // Stays pending until handleArrives is called, so a test can stop listening before the handle
    // exists.
    return new Promise<{ remove: () => void }>((resolve) => {
      handleArrives = resolve;
    });
  }),
};

const inPhoneApp = (native = true) =>
  vi.stubGlobal("window", {
    phoneShell: {
      isNativePlatform: () => native,
      registerPlugin: (name: string) => (name === "VeloraCall" ? plugin : undefined),
    },
  });

beforeEach(() => {
  vi.clearAllMocks();
});

test("in a browser nothing happens", async () => {
  inPhoneApp(false);
  const { isNativeCallPlatform, startCallService, onCallAction } = await freshPage();
  expect(isNativeCallPlatform()).toBe(false);
  await startCallService("201");
  onCallAction(() => undefined)();
  expect(plugin.startService).not.toHaveBeenCalled();
  expect(plugin.addListener).not.toHaveBeenCalled();
});

test("the phone is told of the extension, the caller and the sound, and its failures stay there", async () => {
  inPhoneApp();
  const { startCallService, showIncomingCall, setCallAudioMode } = await freshPage();
  await startCallService();
  await showIncomingCall("");
  await setCallAudioMode(true);
  expect(plugin.startService).toHaveBeenCalledWith({ extension: "" });
  expect(plugin.showIncoming).toHaveBeenCalledWith({ from: "Número desconhecido" });
  expect(plugin.audioMode).toHaveBeenCalledWith({ active: true, speaker: false });
});

test("answers from the phone's display arrive until nobody listens, also when the phone is slow", async () => {
  inPhoneApp();
  const { onCallAction } = await freshPage();
  const handler = vi.fn();
  const stop = onCallAction(handler);
  // The listener is already set, as onCallAction reaches addListener without awaiting anything
  // first.
  press({ action: "answer" });
  stop();
  press({ action: "decline" });
  expect(handler.mock.calls).toEqual([["answer"]]);
  handleArrives({ remove });
  // stop() had no handle to remove yet; the removal follows once the awaited handle arrives.
  await vi.waitFor(() => expect(remove).toHaveBeenCalledOnce());
});
