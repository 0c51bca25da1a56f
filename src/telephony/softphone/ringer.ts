import { findRingtone, type RingKind, scheduleOf, standardVolume, type ToneStep } from "./ringtones";

interface Ringer {
  /** Rings until it is stopped. What has begun to sound ends by itself. */
  start: (kind: RingKind, ringtone: string, volume: string) => void;
  stop: () => void;
  playOnce: (ringtone: string, volume: string) => void;
  close: () => void;
}

/** Makes the telephone ring, with tones of its own. */
export function createRinger(): Ringer {
  let context: AudioContext | undefined;
  let timer: ReturnType<typeof setInterval> | undefined;

  const play = (steps: ToneStep[], volume: string) => {
    if (steps.length === 0) return;
    try {
      context ??= new AudioContext();
      // Without a gesture this stays open for ever, so nobody waits for it.
      if (context.state === "suspended") context.resume().catch(() => undefined);
      for (const { at, frequency, duration } of scheduleOf(steps)) {
        const begin = context.currentTime + at / 1000;
        const tone = new OscillatorNode(context, { frequency });
        const gain = new GainNode(context, { gain: Number(volume) || standardVolume });
        tone.connect(gain).connect(context.destination);
        tone.start(begin);
        tone.stop(begin + duration / 1000);
      }
    } catch {
      console.warn("Nao foi possivel tocar tom do softphone");
    }
  };
  const stop = () => clearInterval(timer);
  return {
    stop,
    start: (kind, ringtone, volume) => {
      stop();
      const { steps, interval } = findRingtone(ringtone)[kind];
      if (steps.length === 0) return;
      play(steps, volume);
      timer = setInterval(() => play(steps, volume), interval);
    },
    playOnce: (ringtone, volume) => {
      stop();
      play(findRingtone(ringtone).incoming.steps, volume);
    },
    close: () => {
      stop();
      context?.close().catch(() => undefined);
      context = undefined;
    },
  };
}
