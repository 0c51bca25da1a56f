/*
 * Opens the microphone, plays the other side's voice through one audio element, and has the ringer
 * sound the chosen tones. The chosen devices and tones live in the store; `choose` changes them
 * there and writes them away in the same step, so both stay alike. A stream from `openMicrophone`
 * belongs to whoever asked for it, who must hand it on or end it with `silence`.
 */
import { toastError } from "../../core/http/toastError";
import { toast } from "../../core/notify/toast";
import { type AudioSettings, writeAudioSettings } from "./audioSettings";
import { isNativeCallPlatform } from "./nativeCall";
import { createRinger } from "./ringer";
import type { RingKind } from "./ringtones";
import type { SoftphoneStore } from "./softphoneStore";

const refusals = ["NotAllowedError", "SecurityError", "PermissionDeniedError"];
/**
 * Anything can be thrown, even undefined, so a missing name becomes "" and matches no refusal.
 */
const nameOf = (failure: unknown) => (failure as Partial<Error> | undefined)?.name ?? "";

/** Says that the microphone is out of reach, and what can be done about it. */
export function tellMicrophoneFailure(failure: unknown): void {
  if (refusals.includes(nameOf(failure))) {
    toast.error("O navegador bloqueou o microfone. Libere o microfone para o site e tente novamente.");
  } else toastError(failure, true);
}

/** The default microphone, or exactly this one. */
export const microphoneConstraint = (id: string): MediaStreamConstraints => ({
  audio: id ? { deviceId: { exact: id } } : true,
  video: false,
});

/**
 * Stopping each track gives the device back; merely dropping the stream could leave the microphone
 * in use.
 */
export const silence = (stream: MediaStream): void => {
  for (const track of stream.getTracks()) track.stop();
};

/** Everything that is heard and said: devices, ring tones, and the voice of the other side. */
export function createSoftphoneAudio({ getState, setState }: SoftphoneStore) {
  const ringer = createRinger();
  const speaker = new Audio();
  speaker.autoplay = true;

  // Not every browser has `setSinkId`, and a device may be gone. Either way the voice goes on at
  // the present output, so callers needn't handle a failure.
  const routeOutput = async () => {
    // An empty choice leads the sound back to the browser's own.
    if (!isNativeCallPlatform())
      await speaker.setSinkId?.(getState().audio.outputDeviceId).catch(() => undefined);
  };
  const choose = (patch: Partial<AudioSettings>) => {
    const audio = { ...getState().audio, ...patch };
    setState({ audio });
    writeAudioSettings(audio);
    // Compared with undefined because "" is a real choice, the default output, and must be routed
    // as well.
    if (patch.outputDeviceId !== undefined) void routeOutput();
  };

  /** The chosen microphone; when it is gone the default one, with `notice` said of it. */
  const openMicrophone = async (notice: string, preferDefault = false): Promise<MediaStream> => {
    const open = (id: string) => navigator.mediaDevices.getUserMedia(microphoneConstraint(id));
    const { inputDeviceId } = getState().audio;
    if (preferDefault || !inputDeviceId) return open("");
    try {
      return await open(inputDeviceId);
    } catch (failure) {
      console.warn("Microfone salvo indisponivel. Tentando microfone padrao.", nameOf(failure));
      // The lost device is forgotten before the default one is tried, so the next call goes
      // straight to the default. If that fails too, the error reaches the caller and the notice is
      // never shown.
      choose({ inputDeviceId: "" });
      const stream = await open("");
      toast.warning(notice);
      return stream;
    }
  };

  /** Nobody is asked for the microphone; without that permission some browsers keep the names back. */
  const listDevices = async () => {
    const devices = (await navigator.mediaDevices?.enumerateDevices?.()) ?? [];
    // Without permission browsers may list devices with an empty id. Those can't be chosen and are
    // left out.
    const ofKind = (kind: MediaDeviceKind) =>
      devices
        .filter((device) => device.kind === kind && device.deviceId)
        .map(({ deviceId: id, label }) => ({ id, label }));
    const found = { inputs: ofKind("audioinput"), outputs: ofKind("audiooutput") };
    setState(found);
    return found;
  };

  const detectAudioDevices = async () => {
    if (getState().detecting) return;
    setState({ detecting: true });
    try {
      if (!navigator.mediaDevices?.enumerateDevices) {
        toast.error("Este navegador nao permite selecionar dispositivos de audio.");
        return;
      }
      // With the permission come the names of the devices.
      silence(
        await openMicrophone("O microfone salvo nao esta disponivel. Usei o microfone padrao do navegador."),
      );
      const { inputs, outputs } = await listDevices();
      const { inputDeviceId, outputDeviceId } = getState().audio;
      // A saved device that is no longer listed falls back to the default. An empty choice isn't
      // listed either, and is merely written again.
      if (!inputs.some(({ id }) => id === inputDeviceId)) choose({ inputDeviceId: "" });
      if (!outputs.some(({ id }) => id === outputDeviceId)) choose({ outputDeviceId: "" });
    } catch (failure) {
      tellMicrophoneFailure(failure);
    } finally {
      setState({ detecting: false });
    }
  };

  return {
    choose,
    openMicrophone,
    detectAudioDevices,
    start: () => {
      writeAudioSettings(getState().audio);
      void routeOutput();
      void listDevices().catch(() => undefined);
    },
    startRingPattern: (kind: RingKind) => {
      const { ringtone, ringtoneVolume } = getState().audio;
      ringer.start(kind, ringtone, ringtoneVolume);
    },
    stopRing: ringer.stop,
    testRingtone: () => {
      const { ringtone, ringtoneVolume } = getState().audio;
      // "muted" has no steps, so `playOnce` then only stops a ring that is under way, and the
      // message explains the silence.
      if (ringtone === "muted") toast.info("Toque desativado para chamadas recebidas.");
      ringer.playOnce(ringtone, ringtoneVolume);
    },
    playRemote: async (tracks: MediaStreamTrack[]) => {
      try {
        speaker.srcObject = new MediaStream(tracks);
        // Routed before playing, so that the first words already come out of the chosen device.
        await routeOutput();
        await speaker.play();
      } catch (failure) {
        console.warn("Nao foi possivel anexar audio remoto", nameOf(failure));
        // This name means that the browser wants a gesture before it plays sound. A tap mends only
        // that, so other failures end here.
        if (nameOf(failure) !== "NotAllowedError") return;
        toast.warning("Toque na tela para ativar o áudio da ligação.");
        // Plays whatever is attached when the tap comes, and listens for one tap only.
        const again = () => void speaker.play().catch(() => undefined);
        document.addEventListener("pointerdown", again, { once: true });
      }
    },
    endRemote: () => {
      speaker.srcObject = null;
    },
    close: () => {
      ringer.close();
      speaker.srcObject = null;
    },
  };
}

export type SoftphoneAudio = ReturnType<typeof createSoftphoneAudio>;
