import i18next from "i18next";
import { pt } from "./pt";

export type Language = "pt" | "en" | "es";

interface TextOptions {
  /** What to show when the key has no text. */
  defaultValue?: string;
  /** Takes the place of "{{name}}" in the text. */
  name?: string;
}

const namespace = "translations";

const catalogue = i18next.createInstance();

void catalogue.init({
  resources: { pt: { [namespace]: pt } },
  lng: "pt",
  fallbackLng: "pt",
  ns: [namespace],
  defaultNS: namespace,
  initAsync: false,
  // Texts of the back end pass through the lookup too: a ":" in them separates nothing.
  nsSeparator: false,
  ignoreJSONStructure: false,
  interpolation: { escapeValue: false },
});

/** The catalogued texts in the language of the interface. */
export const i18n = {
  get language(): Language {
    return catalogue.language as Language;
  },

  exists(key: string): boolean {
    return catalogue.exists(key, { returnObjects: false });
  },

  /** A key without a text comes back unchanged, whatever it holds. */
  t(key: string, options?: TextOptions): string {
    return i18n.exists(key) ? catalogue.t(key, { name: options?.name }) : (options?.defaultValue ?? key);
  },
};
