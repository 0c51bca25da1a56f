import { createStore } from "zustand/vanilla";

/** Browsers let a page sound only after somebody has used it; until then it says so. */
export const soundBlockStore = createStore(() => ({ blocked: false }));

const sounds = new Map<string, HTMLAudioElement>();

/** The loudness chosen on this device, from 0 to 1. */
export function storedVolume(): number {
  try {
    const stored = localStorage.getItem("volume");
    return stored === null ? 1 : asVolume(stored);
  } catch {
    return 1;
  }
}

export const storeVolume = (volume: number): void => localStorage.setItem("volume", String(volume));

export function asVolume(value: unknown): number {
  return Math.min(1, Math.max(0, Number(value) || 0));
}

/** Plays one of the client's short sounds from its beginning. */
export async function playSound(address: string, volume: number | string): Promise<void> {
  const sound = sounds.get(address) ?? new Audio(address);
  sounds.set(address, sound);
  // What has only just begun to sound is heard for both.
  if (!sound.paused && sound.currentTime < 0.2) return;
  sound.volume = asVolume(volume);
  sound.currentTime = 0;
  try {
    await sound.play();
    soundBlockStore.setState({ blocked: false });
  } catch (refusal) {
    if ((refusal as Error).name === "NotAllowedError") soundBlockStore.setState({ blocked: true });
  }
}
