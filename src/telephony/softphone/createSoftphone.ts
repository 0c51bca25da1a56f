/*
 * Builds the telephone from a store that its sound, calls and registration share, and offers their
 * operations as one object. Calls and registration are wired both ways: incoming calls and resets
 * go from the registration to the calls, which in turn ask it for the agent and tell it when the
 * line is free. Nothing is registered before start, and stop undoes what start set up.
 */
import { keepPageWhile } from "../../core/browser/reloadGuard";
import { clearIncomingCall, onCallAction } from "./nativeCall";
import { createPendingCallback } from "./pendingCallback";
import type { OpenSipAgent } from "./sipAgent";
import { createSoftphoneAudio } from "./softphoneAudio";
import { createSoftphoneCalls } from "./softphoneCalls";
import { createSoftphoneRegistration } from "./softphoneRegistration";
import { createSoftphoneStore, hasCall } from "./softphoneStore";

/** What speaks with the exchange is fetched when there is an extension to speak for. */
const fetchAgent: OpenSipAgent = async (options) => {
  // Loaded at the first opening, so a page without an extension never fetches this module from
  // here.
  const { openSipAgent } = await import("./jsSipAgent");
  return openSipAgent(options);
};

interface Options {
  /** Whose telephone it is. */
  scope: string;
  autoRegister: boolean;
  openAgent?: OpenSipAgent;
}

/** The agent's telephone in this browser. It lives outside the screen, so that no screen can end a call. */
export function createSoftphone({ scope, autoRegister, openAgent = fetchAgent }: Options) {
  const store = createSoftphoneStore();
  const audio = createSoftphoneAudio(store);
  const calls = createSoftphoneCalls({
    store,
    audio,
    pending: createPendingCallback(scope),
    // The registration is created further down. These functions look it up when they are called;
    // reading it here directly would throw.
    agent: () => registration.agent(),
    onFree: () => registration.afterCall(),
  });
  const registration = createSoftphoneRegistration({
    store,
    autoRegister,
    openAgent,
    detectAudioDevices: audio.detectAudioDevices,
    onIncoming: calls.receive,
    onReset: calls.drop,
  });
  const {
    agent: _agent,
    afterCall: _afterCall,
    start,
    stop,
    unregisterExtension,
    ...operations
  } = registration;
  // Empty until start fills them, so that stop may also run first.
  let forgetActions: () => void = () => undefined;
  let freePage: () => void = () => undefined;
  return {
    store,
    audio,
    ...calls,
    ...operations,
    unregisterExtension: async () => {
      // The call ends first, while there is still an agent to say so.
      calls.hangUp();
      await unregisterExtension();
    },
    closePanel: () => store.setState({ open: false }),
    start: () => {
      audio.start();
      // Dialing counts as well, as there is no call yet while one is being set up.
      freePage = keepPageWhile(() => store.getState().dialing || hasCall(store.getState()));
      void clearIncomingCall();
      forgetActions = onCallAction((action) =>
        action === "answer" ? void calls.answerIncoming() : calls.hangUp(),
      );
      start();
    },
    stop: () => {
      forgetActions();
      freePage();
      stop();
      calls.drop();
      void clearIncomingCall();
      audio.close();
    },
  };
}

export type Softphone = ReturnType<typeof createSoftphone>;
