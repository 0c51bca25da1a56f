/*
 * Keeps one SIP agent registered for the extension in the settings. Loading the settings stores
 * them and may start an attempt; an attempt opens an agent, registers it and only then keeps it; a
 * lost line throws the agent away and may set a timer for the next attempt. These steps share the
 * variables of the closure and the store, and an attempt goes on after a wait only while its
 * generation is the latest. start has to run first, since loading and registering do nothing
 * before it. Settings aren't exchanged during a call, so afterCall has to follow its end.
 */
import { toastError } from "../../core/http/toastError";
import { toast } from "../../core/notify/toast";
import { ensureCallPermissions, startCallService, stopCallService } from "./nativeCall";
import { peerConnectionSettings } from "./peerConnection";
import { readRegistrationState, writeRegistrationState } from "./registrationState";
import { LostLine, type OpenSipAgent, retryDelay, type SipAgent, type SipCall } from "./sipAgent";
import {
  configurationIdentity,
  isSecure,
  isUsable,
  readSoftphoneConfig,
  reportSoftphoneEvent,
  type SoftphoneConfig,
  type SoftphoneStatus,
  unreadConfig,
} from "./softphoneConfig";
import { hasCall, type SoftphoneStore } from "./softphoneStore";

interface Options {
  store: SoftphoneStore;
  /**
   * When false, neither loaded settings nor a lost line lead to an attempt; only a direct call of
   * registerExtension does.
   */
  autoRegister: boolean;
  openAgent: OpenSipAgent;
  detectAudioDevices: () => Promise<void>;
  onIncoming: (call: SipCall) => void;
  /** The telephone is put away. */
  onReset: () => void;
}

interface Attempt {
  /** Nobody asked for it, so nobody is told. */
  silent?: boolean;
  skipDeviceLoad?: boolean;
  /** Also when the extension is registered already. */
  force?: boolean;
}

/** How long to wait before the next attempt, in ms. After five quick ones nobody is in a hurry any more. */
const nextAttempt = (losses: number): number => (losses > 5 ? 60_000 : retryDelay(losses));

/** Reads the extension's settings, makes this browser its telephone, and brings it back when the line is lost. */
export function createSoftphoneRegistration(options: Options) {
  const { store, autoRegister, openAgent, detectAudioDevices, onIncoming, onReset } = options;
  const { getState, setState } = store;
  // Set only after register() has succeeded, so an agent that is still signing on isn't handed
  // out.
  let agent: SipAgent | undefined;
  let mounted = false;
  /** Steps of a former attempt give up. */
  let generation = 0;
  let registering = false;
  let losses = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let attempted = false;
  // The last settings that were read and adopted. The store's config can differ: it holds
  // unreadConfig after a first reading that failed.
  let loaded: SoftphoneConfig | undefined;
  let loading = false;
  /** The settings may be new, and wait for the end of a call or of a reading. */
  let stale = false;

  // The extension comes from the store, so publishing before a new config is set writes the old
  // extension. An empty error leaves its field out.
  const publishRegistration = (registered: boolean, status: SoftphoneStatus, error?: string) => {
    const { config } = getState();
    setState({ registered, status });
    writeRegistrationState({
      registered,
      status,
      extension: config?.extension,
      displayName: config?.displayName || config?.extension,
      ...(error && { error }),
      updatedAt: new Date().toISOString(),
    });
  };
  // timer also tells whether an attempt is waiting, so it has to be emptied and not only cleared.
  const cancelReturn = () => {
    clearTimeout(timer);
    timer = undefined;
  };

  const resetUserAgent = (status: SoftphoneStatus = "desconectado", error?: string) => {
    // Raised before the agent stops, so that an onLost fired by the stopping finds itself outdated
    // and starts no return.
    generation++;
    registering = false;
    agent?.stop();
    agent = undefined;
    onReset();
    publishRegistration(false, status, error);
  };

  const mayRegister = () => autoRegister && getState().config?.canRegister === true && isSecure();

  const handleTransportLoss = (reason: string) => {
    if (!mounted) return;
    console.warn("Tarvix softphone: transporte SIP/WebRTC desconectado", loaded?.extension, reason);
    const returns = mayRegister();
    resetUserAgent(returns ? "reconectando" : "desconectado", reason);
    // A loss while an attempt already waits isn't counted and sets no second timer.
    if (timer || !returns) return;
    losses++;
    timer = setTimeout(() => {
      // Emptied first: if this attempt loses the line too, handleTransportLoss would otherwise
      // believe that one is still waiting and set no other.
      timer = undefined;
      void registerExtension({ silent: true, skipDeviceLoad: true, force: true });
    }, nextAttempt(losses));
  };

  const registerExtension = async ({
    silent = false,
    skipDeviceLoad = false,
    force = false,
  }: Attempt = {}) => {
    const { config } = getState();
    // A call that rings or runs must not lose its agent, not even to a forced attempt; force only
    // lifts the check for an existing agent.
    if (!mounted || registering || hasCall(getState()) || (!force && agent)) return;
    if (!isSecure()) {
      if (!silent)
        toast.error("Para usar microfone e softphone no navegador, acesse o VeloraRare por HTTPS.");
      return;
    }
    if (!config || !isUsable(config)) {
      if (!silent) toast.error(config?.message || "Softphone WebRTC nao configurado.");
      return;
    }
    const own = ++generation;
    // Asked again after each wait, because stop() or resetUserAgent() may have raised the
    // generation meanwhile.
    const isCurrent = () => mounted && generation === own;
    registering = true;
    let opened: SipAgent | undefined;
    try {
      agent?.stop();
      agent = undefined;
      setState({ registered: false, status: "registrando" });
      if (!skipDeviceLoad) await detectAudioDevices();
      if (!isCurrent()) return;
      opened = await openAgent({
        uri: config.sipUri ?? "",
        webSocketUrl: config.webSocketUrl ?? "",
        username: config.authorizationUsername || config.extension || "",
        ha1: config.authorizationHa1,
        password: config.sipPassword,
        displayName: config.displayName || config.extension || "",
        domain: config.sipDomain ?? "",
        // Read when the agent asks, so the ICE servers are those of the settings in the store at
        // that time, not those of the registration.
        peerConnection: () => peerConnectionSettings(getState().config?.iceServers),
        onIncoming: (call) => (isCurrent() ? onIncoming(call) : call.hangUp()),
        onLost: (reason) => {
          if (isCurrent()) handleTransportLoss(reason);
        },
      });
      if (isCurrent()) await opened.register();
      // registering stays untouched here: whoever raised the generation has cleared it, and a
      // newer attempt may have set it since.
      if (!isCurrent()) {
        opened.stop();
        return;
      }
      agent = opened;
      registering = false;
      losses = 0;
      cancelReturn();
      setState({ lastError: "" });
      publishRegistration(true, "registrado");
      void ensureCallPermissions();
      void startCallService(config.extension);
      reportSoftphoneEvent("registered");
      if (!silent) toast.success("Ramal registrado.");
    } catch (failure) {
      // Comes before the check, so that an opened agent is stopped even when its attempt is
      // outdated.
      opened?.stop();
      if (!isCurrent()) return;
      if (failure instanceof LostLine) {
        setState({ lastError: failure.message });
        if (!silent) toastError(failure, true);
        handleTransportLoss(failure.message);
        return;
      }
      // Unlike a lost line, any other failure leaves no timer behind, so the extension doesn't
      // return by itself after it.
      cancelReturn();
      const message = (failure as Error).message || "Falha ao registrar o ramal.";
      resetUserAgent("erro", message);
      setState({ lastError: message });
      reportSoftphoneEvent("register_failed", { reason: message });
      if (!silent) toastError(failure, true);
      console.warn("Falha ao registrar softphone WebRTC", config.extension, message);
    }
  };

  /** Once for each new telephone. One that waits for its next attempt needn't when somebody comes back to the page. */
  const registerByItself = () => {
    if ((attempted && !timer) || getState().registered || !mayRegister()) return;
    attempted = true;
    void registerExtension({ silent: true, skipDeviceLoad: true });
  };

  const loadSoftphoneConfig = async () => {
    if (!mounted) return;
    if (loading || hasCall(getState())) {
      stale = true;
      return;
    }
    loading = true;
    // Cleared before the reading, so that a request which arrives during it sets it again and
    // leads to another reading.
    stale = false;
    try {
      const config = await readSoftphoneConfig();
      if (!mounted) return;
      // A call began during the reading: the answer is dropped, and the settings are read anew
      // after the call.
      if (hasCall(getState())) stale = true;
      else {
        // Only another identity ends the registration. The reset comes before the new config is
        // stored, so what it publishes still names the old extension.
        if (loaded && configurationIdentity(loaded) !== configurationIdentity(config)) {
          cancelReturn();
          losses = 0;
          resetUserAgent();
          attempted = false;
        }
        loaded = config;
        setState({ config });
        registerByItself();
      }
    } catch {
      // What was read before still holds.
      if (mounted && !loaded) setState({ config: unreadConfig });
    } finally {
      loading = false;
    }
    // Has to wait until loading is false again; sooner, the call would merely set stale and
    // return.
    if (stale && !hasCall(getState())) void loadSoftphoneConfig();
  };

  return {
    agent: () => agent,
    registerExtension,
    loadSoftphoneConfig,
    /** A call is over: what waited for it goes on. */
    afterCall: () => {
      if (stale) void loadSoftphoneConfig();
    },
    start: () => {
      mounted = true;
      // What a page that was closed has left there is no longer so.
      if (readRegistrationState()?.registered) publishRegistration(false, "desconectado");
      void loadSoftphoneConfig();
    },
    stop: () => {
      mounted = false;
      // An attempt still under way finds itself outdated and stops the agent it opened.
      generation++;
      registering = false;
      attempted = false;
      cancelReturn();
      agent?.stop();
      agent = undefined;
      void stopCallService();
    },
    unregisterExtension: async () => {
      // From here on only a press brings it back.
      attempted = true;
      const former = agent;
      agent = undefined;
      try {
        await former?.unregister();
      } catch {
        console.warn("Erro ao desconectar softphone");
      }
      former?.stop();
      reportSoftphoneEvent("unregistered");
      losses = 0;
      // Comes after the wait, so that a timer set by a loss during the sign-off is cleared too.
      cancelReturn();
      resetUserAgent();
      void stopCallService();
    },
  };
}
