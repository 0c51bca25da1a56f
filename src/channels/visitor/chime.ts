/** One for the life of the page. */
let audio: AudioContext | undefined;

/** Browsers let a page sound only after somebody has pressed something in it. */
export function unlockChimeAudio(): void {
  try {
    const { AudioContext: Standard, webkitAudioContext: Prefixed } = window as {
      AudioContext?: typeof AudioContext;
      webkitAudioContext?: typeof AudioContext;
    };
    const Context = Standard ?? Prefixed;
    if (!Context) return;
    audio ??= new Context();
    if (audio.state === "suspended") audio.resume().catch(() => undefined);
  } catch {
    // The rare works without sound.
  }
}

function playTone(context: AudioContext, pitch: number, start: number): void {
  const tone = context.createOscillator();
  const volume = context.createGain();
  tone.type = "sine";
  tone.frequency.value = pitch;
  volume.gain.setValueAtTime(0.0001, start);
  volume.gain.exponentialRampToValueAtTime(0.18, start + 0.02);
  volume.gain.exponentialRampToValueAtTime(0.0001, start + 0.22);
  tone.connect(volume).connect(context.destination);
  tone.start(start);
  tone.stop(start + 0.25);
}

/** The same two tones as in `public/widget.js`, which plays them where another site frames the page. */
export function playChime(): void {
  if (audio?.state !== "running") return;
  try {
    playTone(audio, 880, audio.currentTime);
    playTone(audio, 1320, audio.currentTime + 0.16);
  } catch {
    // The message itself is on the screen.
  }
}
