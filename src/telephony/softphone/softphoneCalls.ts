/*
 * Leads one call at a time from ringing or dialling to its end. The store holds it as `invitation`
 * while it rings and as `call` once it is placed or taken; a call that is in neither place is over
 * for this code, and what it still reports is ignored. So a call must be stored before `follow`
 * listens to it, and work that waited for the microphone looks again whether the call is still
 * there. `reset` empties the store and then lets waiting work go on through `onFree`.
 */
import { onePress } from "../../core/browser/onePress";
import { beginSaving } from "../../core/browser/typedWork";
import { toastError } from "../../core/http/toastError";
import { toast } from "../../core/notify/toast";
import { clearIncomingCall, setCallAudioMode, showIncomingCall } from "./nativeCall";
import type { PendingCallback } from "./pendingCallback";
import { shareRefusals } from "./refusedCalls";
import type { SipAgent, SipCall, SipRefusal } from "./sipAgent";
import { type SoftphoneAudio, silence, tellMicrophoneFailure } from "./softphoneAudio";
import {
  isCallbackDialMode,
  originateCall,
  reportSoftphoneEvent,
  sanitizeDialString,
} from "./softphoneConfig";
import { hasCall, noCall, type SoftphoneStore } from "./softphoneStore";

interface Options {
  store: SoftphoneStore;
  audio: SoftphoneAudio;
  pending: PendingCallback;
  agent: () => SipAgent | undefined;
  /** Everything that waited for the end of the call may go on. */
  onFree: () => void;
}

const busyHere = 486;
const notAcceptable = 488;
/**
 * Counted without "*", "#" and "+": "+12345678" has eight digits and is external, "*1234567" has
 * seven and is not.
 */
const externalDigits = 8;
/** All tabs ring at once, and the one that placed a call takes it first. */
const patienceForOthers = 1000;

/** One call at a time: taking, placing, and what is done while people talk. */
export function createSoftphoneCalls({ store, audio, pending, agent, onFree }: Options) {
  const { getState, setState } = store;
  const isTracked = (call: SipCall) => [getState().call, getState().invitation].includes(call);
  const restingStatus = () => (getState().registered ? "registrado" : "desconectado");
  /** What is under way and may not be begun a second time. */
  const running = new Set<string>();
  // A second start under the same name returns at once and does nothing. Taking a call by hand and
  // by itself share the name "answer", so they can't overlap. The name is free again even when the
  // work fails.
  const once = async (name: string, work: () => Promise<void>) => {
    if (running.has(name)) return;
    running.add(name);
    await work().finally(() => running.delete(name));
  };

  /** However a call ended, nothing of it is left. */
  const reset = () => {
    audio.stopRing();
    audio.endRemote();
    void setCallAudioMode(false, false);
    void clearIncomingCall();
    // The store is emptied before `onFree` runs, so that what waited finds no call. The status is
    // read anew, since the registration may have changed during the call.
    setState({ ...noCall, status: restingStatus() });
    onFree();
  };

  const callBack = async (number: string) => {
    // Noted before the request, because the exchange may ring here before its answer to the
    // request arrives. When the request fails, the callers clear the note.
    pending.set(number);
    const { message } = await originateCall(number);
    toast.success(
      message ||
        "Chamada enviada para o PABX. Vou atender seu ramal automaticamente para completar a ligacao.",
    );
  };

  const tellRefusal = async ({ code, reason }: SipRefusal, number: string) => {
    // Only 488 is tried again by way of the exchange. Other codes are shown, as "404 Not Found" or
    // as the bare 404 when no reason came.
    if (code !== notAcceptable) {
      const why = reason ? `${code} ${reason}` : code;
      toast.error(`PABX recusou a chamada (${why}). Verifique tronco, rota de saida ou chip GSM.`);
      return;
    }
    setState({ dialing: true, status: "originando via PABX" });
    toast.warning("O SIP direto foi recusado pelo PABX. Encaminhei a ligação via callback AMI.");
    try {
      await callBack(number);
    } catch (failure) {
      pending.clear();
      toastError(failure, true);
    }
    // The exchange may have rung here already while the request was under way; then that call's
    // status stays.
    setState({ dialing: false, ...(!hasCall(getState()) && { status: restingStatus() }) });
  };

  const follow = (call: SipCall, number = "") =>
    call.follow((state, refusal) => {
      // `hangUp` resets by itself, so an "ended" that comes later must not reset a second time or
      // disturb the next call.
      if (!isTracked(call)) return;
      if (state === "ended") {
        reset();
        // Comes after `reset`, which would otherwise overwrite the dialling status that the second
        // attempt sets.
        if (refusal && !call.incoming) void tellRefusal(refusal, number);
        return;
      }
      audio.stopRing();
      void clearIncomingCall();
      setState({ call, invitation: null, established: true, status: "em chamada", startedAt: Date.now() });
      // The audio mode is set first, and the voice is attached once that is done.
      void setCallAudioMode(true, getState().speaker).then(() => audio.playRemote(call.remoteTracks()));
    });

  /** Taken already, though the other side hasn't heard of it yet. */
  const answered = new WeakSet<SipCall>();
  /** Takes a call, once the microphone is there. Without one it goes on ringing. */
  const answerInvitation = async (call: SipCall, preferDefault = false) => {
    // The call still says "waiting" after it was answered, so its state alone wouldn't stop a
    // second answer. It is marked only when the microphone is there, which leaves a failed attempt
    // free to be repeated.
    if (answered.has(call)) return;
    audio.stopRing();
    const notice = "O microfone selecionado falhou. Atendi usando o microfone padrao do navegador.";
    const microphone = await audio.openMicrophone(notice, preferDefault);
    // The caller may have given up meanwhile.
    if (isTracked(call) && call.state === "waiting") {
      answered.add(call);
      call.answer(microphone);
    } else silence(microphone);
  };

  const refusals = shareRefusals((number) => {
    const { invitation } = getState();
    // Only a ringing call is refused here; one that is already placed or taken stays, even with
    // the same number.
    if (invitation?.remote.number === number) invitation.hangUp(busyHere);
  });

  const receive = (call: SipCall) => {
    const { number } = call.remote;
    // The other tabs are told as well, since somebody who is talking here shouldn't hear the same
    // call ring there.
    if (hasCall(getState())) refusals.tell(number);
    // The refusal can arrive before the ring: one told 400 ms ago still counts, one told 1000 ms
    // ago doesn't.
    if (hasCall(getState()) || refusals.isRefused(number)) {
      call.hangUp(busyHere);
      return;
    }
    const askedFor = pending.expectedBy();
    // What the exchange makes for this agent rings nowhere: it looks like the call that they placed.
    setState({
      ...(askedFor ? { call, status: "completando chamada" } : { invitation: call, status: "recebendo" }),
      open: true,
      view: "dialer",
    });
    follow(call);
    if (askedFor) {
      // One request answers one ring. Left standing, it would take the next caller's call by
      // itself, too.
      pending.clear();
      void once("answer", async () => {
        // The tab that asked answers at once. This one waits a second and steps in only if the
        // call is still there, as after a page load.
        if (askedFor === "elsewhere") await new Promise((resolve) => setTimeout(resolve, patienceForOthers));
        if (!isTracked(call)) return;
        try {
          await answerInvitation(call, true);
          if (isTracked(call)) toast.info("Ramal atendido automaticamente. Completando chamada pelo PABX.");
        } catch (failure) {
          const { message = "" } = failure as Partial<Error>;
          toast.error(
            `Nao consegui atender automaticamente o callback do PABX: ${message || "erro desconhecido"}`,
          );
          if (!isTracked(call)) return;
          // Becomes an ordinary ringing call, so that the agent can still take or refuse it by
          // hand.
          setState({ call: null, invitation: call, status: "recebendo" });
          audio.startRingPattern("incoming");
        }
      });
      return;
    }
    audio.startRingPattern("incoming");
    toast.info(`Chamada recebida no ramal ${getState().config?.extension ?? ""}.`);
    void showIncomingCall(call.remote.name || call.remote.number);
  };

  const dialNumber = () =>
    once("dial", async () => {
      onePress();
      const { number: typed, config, registered } = getState();
      // Remembered from before the wait for the microphone, so that `placeCall` can notice when
      // the telephone was replaced meanwhile.
      const phone = agent();
      const number = sanitizeDialString(typed);
      if (hasCall(getState()) || getState().dialing) return;
      if (!number) toast.error("Informe o numero para discar.");
      else if (!registered || !phone) toast.error("Registre o softphone antes de discar.");
      else if (config?.permissions?.dial !== true) toast.error("Seu usuario nao tem permissao para discar.");
      else if (number.replace(/\D/g, "").length >= externalDigits && config.canDialExternal === false) {
        // Only an explicit false bars external numbers; a missing setting lets them through. The
        // permission to dial, in contrast, must be true.
        toast.error("Este ramal nao esta liberado para ligacoes externas. Ative 'Liga externo' no ramal.");
      } else {
        setState({ dialing: true, status: "originando" });
        // A number that was called is no typed work that a closed page would lose.
        const tellUsed = beginSaving(false);
        try {
          if (isCallbackDialMode(config.dialMode)) await callBack(number);
          else await placeCall(phone, number);
          tellUsed();
        } catch (failure) {
          audio.stopRing();
          // Without this, a failed request for a callback would have the next ordinary call
          // answered by itself.
          pending.clear();
          tellMicrophoneFailure(failure);
        }
        setState({ dialing: false, ...(!hasCall(getState()) && { status: restingStatus() }) });
      }
    });

  const placeCall = async (phone: SipAgent, number: string) => {
    // What is thrown here is caught and shown by `dialNumber`, which also takes back the dialling
    // status.
    if (!getState().config?.sipDomain) throw new Error("Destino SIP invalido.");
    const microphone = await audio.openMicrophone(
      "O microfone salvo nao esta disponivel. Usei o microfone padrao do navegador.",
    );
    // Somebody may have called meanwhile, or the line have gone.
    if (hasCall(getState()) || agent() !== phone) {
      silence(microphone);
      return;
    }
    const call = phone.call(number, microphone);
    setState({ call, status: "chamada" });
    follow(call, number);
    // This tone is made here, and `follow` stops it when the call is taken or ends.
    audio.startRingPattern("ringback");
  };

  /** The call that people talk on. */
  const talking = () => (getState().established ? getState().call : null);

  return {
    receive,
    dialNumber,
    /** The telephone itself was put away, and its calls with it. */
    drop: () => {
      pending.clear();
      if (hasCall(getState())) reset();
      else audio.stopRing();
    },
    answerIncoming: () =>
      once("answer", async () => {
        // "Desligar" comes to lie where "Atender" was.
        onePress();
        const { invitation } = getState();
        if (!invitation) return;
        // Who clicked elsewhere while it rang still wants to see the call that they take.
        setState({ open: true, status: "completando chamada" });
        try {
          await answerInvitation(invitation);
        } catch (failure) {
          tellMicrophoneFailure(failure);
          // The call goes on waiting after a failed microphone, so it is shown as ringing and can
          // be answered again. Its ring tone stays off.
          if (isTracked(invitation)) setState({ status: "recebendo" });
        }
      }),
    hangUp: () => {
      // And "Ligar" where "Desligar" was.
      onePress();
      const call = getState().call ?? getState().invitation;
      if (!call) return;
      pending.clear();
      // Compared and told before hanging up, because the end of the call may empty the invitation
      // at once. A call that was already taken concerns no other tab.
      if (call === getState().invitation) refusals.tell(call.remote.number);
      try {
        call.hangUp();
      } catch (failure) {
        toastError(failure, true);
      }
      // Runs when the call hasn't reported its end yet, and also when hanging up threw, so the
      // screen never stays stuck on it.
      if (isTracked(call)) reset();
    },
    pressKey: (key: string) => {
      const call = talking();
      // With nobody on the line the key is added to the number to be dialled.
      if (!call) setState(({ number }) => ({ number: number + key }));
      else if (!call.sendKey(key)) toast.warning("Nao foi possivel enviar o digito nesta chamada.");
    },
    toggleMute: () => {
      const muted = !getState().muted;
      talking()?.mute(muted);
      if (talking()) setState({ muted });
    },
    toggleHold: () =>
      once("hold", async () => {
        const call = talking();
        const held = !getState().held;
        if (!call) return;
        try {
          await call.hold(held);
          // Set only when the exchange has agreed; after a failure the button still shows the old
          // state.
          if (isTracked(call)) setState({ held });
        } catch {
          toast.error(held ? "Nao foi possivel colocar em espera." : "Nao foi possivel retomar a chamada.");
        }
      }),
    toggleSpeaker: () => {
      const speaker = !getState().speaker;
      setState({ speaker });
      void setCallAudioMode(true, speaker);
    },
    transferCall: () =>
      once("transfer", async () => {
        const call = talking();
        const target = sanitizeDialString(getState().transferTarget);
        if (!call || !target) return;
        if (!getState().config?.sipDomain) {
          toast.error("Destino de transferencia invalido.");
          return;
        }
        // Reached in two ways: the exchange declines at once, or it agrees first and reports a
        // failure later. In the second case this message follows the one of success.
        const tellFailure = (reason: string) => {
          reportSoftphoneEvent("transfer_failed", { target, reason });
          toast.error("O PABX recusou a transferencia.");
        };
        try {
          await call.transfer(target, ({ code, reason }) => tellFailure(`${code} ${reason}`));
          reportSoftphoneEvent("transfer", { target });
          toast.success(`Chamada transferida para ${target}.`);
          // After a refusal the target stays in its field for another attempt.
          if (isTracked(call)) setState({ transferring: false, transferTarget: "" });
        } catch (failure) {
          tellFailure((failure as Error).message);
        }
      }),
  };
}
