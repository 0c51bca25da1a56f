import i18next from "i18next";
import { pt } from "./pt";
import { storeLanguage } from "./storedLanguage";

export type Language = "pt" | "en" | "es";

interface TextOptions {
  /** What to show when the key has no text. */
  defaultValue?: string;
  /** Takes the place of "{{name}}" in the text. */
  name?: string;
}

const namespace = "translations";

/** Portuguese answers for what another language lacks, so it is always at hand. */
const translationResources = {
  pt: async () => pt,
  en: async () => (await import("./en")).en,
  es: async () => (await import("./es")).es,
};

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

/** The catalogued texts in the language of the interface. Screens look them up while they draw. */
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

  /** What is on screen follows with the next page load. Fails when the language can't be fetched. */
  async changeLanguage(language: Language): Promise<void> {
    const table = await translationResources[language]().catch((cause) => {
      throw new Error("Não foi possível carregar o idioma. Tente novamente.", { cause });
    });
    catalogue.addResourceBundle(language, namespace, table);
    await catalogue.changeLanguage(language);
    storeLanguage(language);
  },
};
