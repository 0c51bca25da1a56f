import { findRingtone } from "./ringtones";

/** What somebody chose for this browser's telephone; it outlives the visit. */
export interface AudioSettings {
  /** Empty stands for the browser's own choice. */
  inputDeviceId: string;
  outputDeviceId: string;
  ringtone: string;
  ringtoneVolume: string;
}

const standard: AudioSettings = {
  inputDeviceId: "",
  outputDeviceId: "",
  ringtone: findRingtone("").value,
  ringtoneVolume: "0.08",
};
const names = Object.keys(standard) as (keyof AudioSettings)[];
const keyOf = (name: keyof AudioSettings) => `tarvix.telephony.${name}`;

/** In the phone's app the phone chooses its devices itself. */
export function readAudioSettings(native: boolean): AudioSettings {
  const read = (name: keyof AudioSettings) => {
    if (native && name.endsWith("DeviceId")) return "";
    try {
      return localStorage.getItem(keyOf(name)) || standard[name];
    } catch {
      return standard[name];
    }
  };
  return Object.fromEntries(names.map((name) => [name, read(name)])) as unknown as AudioSettings;
}

export function writeAudioSettings(settings: AudioSettings): void {
  try {
    for (const name of names) localStorage.setItem(keyOf(name), settings[name] || standard[name]);
  } catch {
    // The choice holds until the page is left.
  }
}
