import { i18n } from "./i18n";

/** The text of a catalogue key in the language of the interface. */
export const t = i18n.t;
