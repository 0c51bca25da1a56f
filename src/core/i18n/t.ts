import { i18n } from "./i18n";

/** The text of a catalogue key in the language of the interface. */
export function t(key: string, options?: { defaultValue?: string; name?: string }): string {
  return i18n.t(key, options);
}
