import { debug, UA, URI } from "jssip";
import {
  LostLine,
  retryDelay,
  type SipAgent,
  type SipAgentOptions,
  type SipCall,
  type SipRefusal,
} from "./sipAgent";
import { createSteadyLine } from "./steadyLine";
import { tabTelephone } from "./tabTelephone";

// Its notes would hold digests, and stay in the browser's storage.
debug.disable();

type RTCSession = ReturnType<UA["call"]>;

/** Servers that don't answer would keep an offer back for 20 s. */
const patienceForAddresses = 2000;

const patienceForRefusal = 2000;
/** The other side may still be without a line of its own. */
const wayAttempts = 4;

/** Names stand in quotes in the messages; nothing may end them or the line. */
const cleaned = (name: string) => name.replace(/["\\\r\n]/g, " ").trim();

/** How long a call outlives its sound, and the end of a call the line. */
const patience = 30_000;

/** What the library keeps to itself, and has to be put right when a hold is refused, a call taken back or a line lost. */
interface InnerSession {
  _localHold: boolean;
  _setLocalMediaStatus: () => void;
  _is_canceled: boolean;
  _late_sdp: boolean;
  receiveRequest: (request: { method: string }) => void;
  sendRequest: (method: string, options?: { eventHandlers?: InnerHandlers }) => unknown;
}
type InnerHandlers = Partial<Record<string, (response?: { status_code?: number }) => void>>;

/** How the exchange says what became of a transfer. */
interface Reported {
  status_line: { status_code: number; reason_phrase: string };
}

interface LineCall extends SipCall {
  /** The line over which the call was reached is gone. */
  loseWay: () => void;
  /** Tells the exchange over which line the call is reached now. */
  tellWay: () => void;
}

function wrapCall(
  session: RTCSession,
  incoming: boolean,
  domain: string,
  isLineOpen: () => boolean,
): LineCall {
  const inner = session as unknown as InnerSession;
  const { uri, display_name: name } = session.remote_identity as { uri: URI; display_name?: string };
  let microphone: MediaStream | undefined;
  let state: SipCall["state"] = "waiting";
  let onRefusedHold: (() => void) | undefined;
  let soundless: ReturnType<typeof setTimeout> | undefined;
  let untold: ReturnType<typeof setTimeout> | undefined;
  let refusedWays = 0;
  let hasLostWay = false;
  /** Why it ended though nobody has hung up. */
  let unheard: SipRefusal | undefined;
  const listeners: Parameters<SipCall["follow"]>[0][] = [];
  const tell = (next: "established" | "ended", refusal?: SipRefusal) => {
    if (state === "ended" || state === next) return;
    state = next;
    if (next === "ended") {
      clearTimeout(soundless);
      clearTimeout(untold);
      for (const track of microphone?.getTracks() ?? []) track.stop();
    }
    for (const listener of [...listeners]) listener(next, refusal);
  };
  // Nobody else sends this telephone to another number.
  session.on("refer", ({ reject }: { reject: () => void }) => reject());
  session.on("accepted", () => tell("established"));
  session.on("ended", () => tell("ended"));
  session.on("failed", ({ originator, message }) => {
    const { status_code: code = 0, reason_phrase: reason = "" } =
      (message as { status_code?: number; reason_phrase?: string } | null) ?? {};
    tell("ended", String(originator) === "remote" && code >= 300 ? { code, reason } : unheard);
  });
  let patient = false;
  session.on("icecandidate", ({ ready }) => {
    if (patient) return;
    patient = true;
    setTimeout(() => {
      patient = false;
      ready();
    }, patienceForAddresses);
  });

  /** The other side knows that the call was taken, though its word for it, and its sound's, went to the former line. */
  const confirm = () => {
    inner._late_sdp = false;
    inner.receiveRequest({ method: "ACK" });
  };
  const end: typeof session.terminate = (options) => {
    // The library would wait for that word before it tells the end.
    if (hasLostWay) confirm();
    terminate(options);
    // An answer that is on its way already is taken and ended, so that nobody is left in a silent call.
    if (!incoming) inner._is_canceled = true;
  };
  const hangUp = (code?: number) => {
    if (state !== "ended") end(code ? { status_code: code } : undefined);
  };
  const watchSound = (connection: RTCPeerConnection) =>
    connection.addEventListener("connectionstatechange", () => {
      if (["disconnected", "failed"].includes(connection.connectionState)) {
        soundless ??= setTimeout(hangUp, patience);
      } else {
        clearTimeout(soundless);
        soundless = undefined;
      }
    });
  if (session.connection) watchSound(session.connection);
  else session.on("peerconnection", ({ peerconnection }) => watchSound(peerconnection));

  // The library ends a call when a new description of it is refused or not answered; people go on talking instead.
  const terminate = session.terminate.bind(session);
  session.terminate = (options) => {
    const { status_code: code, reason_phrase: reason = "" } = options ?? {};
    if (onRefusedHold && /hold failed$/i.test(reason)) onRefusedHold();
    else if (reason !== "Media Renegotiation Failed") {
      unheard = code ? { code, reason } : undefined;
      end(options);
    } else if (++refusedWays < wayAttempts) untold = setTimeout(offerWay, retryDelay(refusedWays));
  };
  const sendRequest = inner.sendRequest.bind(session);
  inner.sendRequest = (method, options) => {
    const handlers = options?.eventHandlers;
    if (method !== "INVITE" || !handlers) return sendRequest(method, options);
    const { onErrorResponse: refused, onDialogError: gone } = handlers;
    return sendRequest(method, {
      ...options,
      eventHandlers: {
        ...handlers,
        onRequestTimeout: refused,
        onDialogError: (response) => (response?.status_code === 408 ? refused : gone)?.(response),
      },
    });
  };
  const audio = () => session.connection?.getSenders().find(({ track }) => track?.kind === "audio");

  const offerWay = () => {
    if (state === "ended") return;
    // Not before it is taken, nor while another description waits for its answer.
    if (state === "waiting" || !session.renegotiate({}, confirm)) untold = setTimeout(offerWay, 1000);
  };
  const loseWay = () => {
    hasLostWay = true;
    // The answer would go to the former line, and whoever picks up sit in silence. One that is begun without a line waits.
    if (state === "waiting" && !incoming) {
      session.terminate({ status_code: 503, reason_phrase: "Transporte SIP desconectado" });
    }
  };
  const tellWay = () => {
    clearTimeout(untold);
    refusedWays = 0;
    // When both sides lost their lines, one begins.
    untold = setTimeout(offerWay, incoming ? 0 : 1000);
  };

  return {
    loseWay,
    tellWay,
    incoming,
    remote: { name: name ?? "", number: uri.user ?? "" },
    get state() {
      return state;
    },
    follow: (listener) => listeners.push(listener),
    answer: (stream) => {
      microphone = stream;
      session.answer({ mediaStream: stream, pcConfig: session.data.peerConnection });
    },
    hangUp,
    hold: (on) =>
      new Promise<void>((resolve, reject) => {
        const done = (settle: () => void) => () => {
          onRefusedHold = undefined;
          settle();
        };
        onRefusedHold = done(() => {
          inner._localHold = !on;
          inner._setLocalMediaStatus();
          reject(new Error("refused"));
        });
        listeners.push(done(resolve));
        const begun = on ? session.hold({}, done(resolve)) : session.unhold({}, done(resolve));
        if (!begun) done(() => reject(new Error("busy")))();
      }),
    transfer: (number, onFailed) =>
      new Promise<void>((resolve, reject) => {
        // Kept until the line is back, it might send away somebody who is being talked to again.
        if (!isLineOpen()) throw new LostLine("Transporte SIP desconectado.");
        let told = false;
        const succeed = () => {
          told = true;
          resolve();
        };
        listeners.push(succeed);
        session.refer(new URI("sip", number, domain), {
          eventHandlers: {
            // Most refusals follow at once; a colleague's telephone may ring for long.
            requestSucceeded: () => setTimeout(succeed, patienceForRefusal),
            accepted: succeed,
            requestFailed: ({ cause }: { cause?: string }) => reject(new Error(cause ?? "refused")),
            failed: ({ status_line: { status_code: code, reason_phrase: reason } }: Reported) => {
              if (told) onFailed({ code, reason });
              else reject(new Error(`${code} ${reason}`));
            },
          },
        });
      }),
    sendKey: (key) => {
      const tones = audio()?.dtmf;
      if (!tones?.canInsertDTMF || session.isOnHold().local) return false;
      // What still waits would be replaced.
      tones.insertDTMF(tones.toneBuffer + key);
      return true;
    },
    mute: (on) => (on ? session.mute({ audio: true }) : session.unmute({ audio: true })),
    remoteTracks: () => session.connection?.getReceivers().map(({ track }) => track) ?? [],
  };
}

/** The extension's telephone over SIP on a WebSocket, with the sound over WebRTC. */
export async function openSipAgent(options: SipAgentOptions): Promise<SipAgent> {
  const { domain, peerConnection, onIncoming, onLost, ha1 } = options;
  if (!URI.parse(options.uri)) throw new Error("URI SIP invalida.");

  const calls = new Set<LineCall>();
  let stopped = false;
  let registered = false;
  /** What went wrong while somebody talked, to be told afterwards. */
  let concealed: string | undefined;
  let attempts = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let attempt: { resolve: () => void; reject: (failure: Error) => void } | undefined;

  const lose = (reason: string) => {
    if (stopped) return;
    if (attempt) {
      attempt.reject(new LostLine(reason));
      attempt = undefined;
    } else if (registered) {
      registered = false;
      onLost(reason);
    }
  };
  /** Runs while the end of a call waits for the line. */
  let farewell: ReturnType<typeof setTimeout> | undefined;
  const line = createSteadyLine(options.webSocketUrl, {
    isNeeded: () => calls.size > 0 || farewell !== undefined,
    onBreak: () => {
      for (const call of [...calls]) call.loseWay();
    },
    // The exchange has to learn over which line the telephone and its calls are reached now.
    onReturn: () => {
      clearTimeout(farewell);
      farewell = undefined;
      agent.register();
      for (const call of calls) call.tellWay();
    },
  });
  const sayFarewell = () => {
    clearTimeout(farewell);
    farewell = setTimeout(() => {
      farewell = undefined;
      if (calls.size === 0) line.giveUp();
    }, patience);
  };
  const leave = () => {
    for (const call of [...calls]) call.hangUp();
  };
  window.addEventListener("pagehide", leave);
  const agent = new UA({
    sockets: [line],
    uri: options.uri,
    authorization_user: options.username,
    ...(ha1 ? { ha1 } : { password: options.password ?? "" }),
    display_name: cleaned(options.displayName),
    register: false,
    register_expires: 600,
    instance_id: tabTelephone(),
    // A refresh that comes too late would end the call.
    session_timers: false,
    user_agent: "VeloraRare",
  });

  const track = (session: RTCSession, incoming: boolean): LineCall => {
    session.data = { peerConnection: peerConnection() };
    const call = wrapCall(session, incoming, domain, line.isOpen);
    calls.add(call);
    call.follow((state) => {
      if (state !== "ended" || !calls.delete(call) || calls.size > 0) return;
      // Whoever hears of the end first puts the telephone back; then it may learn that the line is gone.
      queueMicrotask(() => {
        if (stopped) return;
        if (!line.isOpen()) sayFarewell();
        else if (concealed) lose(concealed);
      });
    });
    return call;
  };
  agent.on("connected", () => agent.register());
  agent.on("disconnected", () => lose("Transporte SIP desconectado."));
  // The library renews by itself, in the time that each answer grants to this telephone among those it lists.
  agent.on("registered", () => {
    registered = true;
    concealed = undefined;
    attempts = 0;
    attempt?.resolve();
    attempt = undefined;
  });
  let realm = "";
  agent.on("registrationFailed", ({ response, cause }) => {
    // The hash holds for one realm, which only the exchange tells.
    const challenge =
      ha1 && !realm ? response?.parseHeader<{ realm?: string } | undefined>("www-authenticate") : undefined;
    if (challenge?.realm) {
      realm = challenge.realm;
      agent.set("realm", realm);
      agent.register();
      return;
    }
    const { status_code: code, reason_phrase: phrase } =
      (response as unknown as { status_code?: number; reason_phrase?: string } | null) ?? {};
    const reason = code ? `${code} ${phrase}` : String(cause);
    if (attempt) {
      // An exchange that is just starting answers so, or not at all.
      const Failure = !code || (code >= 500 && code < 600) ? LostLine : Error;
      attempt.reject(new Failure(`O PABX recusou o registro do ramal: ${reason}`));
      attempt = undefined;
    } else if (calls.size > 0) {
      concealed = `Registro SIP recusado: ${reason}`;
      attempts++;
      clearTimeout(timer);
      timer = setTimeout(() => agent.register(), retryDelay(attempts));
    } else lose(`Registro SIP recusado: ${reason}`);
  });
  agent.on("newRTCSession", ({ originator, session }: { originator: unknown; session: RTCSession }) => {
    if (String(originator) === "remote" && !stopped) onIncoming(track(session, true));
  });

  return {
    register: () =>
      new Promise<void>((resolve, reject) => {
        attempt = { resolve, reject };
        agent.start();
      }),
    unregister: () =>
      new Promise<void>((resolve) => {
        if (!registered) {
          resolve();
          return;
        }
        registered = false;
        clearTimeout(timer);
        agent.on("unregistered", () => resolve());
        agent.unregister();
      }),
    stop: () => {
      stopped = true;
      clearTimeout(timer);
      clearTimeout(farewell);
      window.removeEventListener("pagehide", leave);
      agent.stop();
    },
    call: (number, microphone) => {
      const target = new URI("sip", number, domain).toString();
      const session = agent.call(target, { mediaStream: microphone, pcConfig: peerConnection() });
      const call = track(session, false);
      call.follow((state) => {
        if (state === "ended") for (const sound of microphone.getTracks()) sound.stop();
      });
      return call;
    },
  };
}
