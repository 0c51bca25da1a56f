import { pt } from "./pt";
import { storeLanguage } from "./storedLanguage";

export type Language = "pt" | "en" | "es";

interface TextOptions {
  /** What to show when the key has no text. */
  defaultValue?: string;
  /** Takes the place of "{{name}}" in the text. */
  name?: string;
}

interface Texts {
  readonly [key: string]: string | Texts;
}

/** Portuguese answers for what another language lacks, so it is always at hand. */
const translationResources: Record<Language, () => Promise<Texts>> = {
  pt: async () => pt,
  en: async () => (await import("./en")).en,
  es: async () => (await import("./es")).es,
};

let active: { language: Language; texts: Texts } = { language: "pt", texts: pt };

function find(texts: Texts, key: string): string | undefined {
  let found: string | Texts | undefined = texts;
  for (const name of key.split(".")) {
    found = typeof found === "object" && Object.hasOwn(found, name) ? found[name] : undefined;
  }
  return typeof found === "string" ? found : undefined;
}

const textOf = (key: string) => find(active.texts, key) ?? find(pt, key);

/** The catalogued texts in the language of the interface. Screens look them up while they draw. */
export const i18n = {
  get language(): Language {
    return active.language;
  },

  exists(key: string): boolean {
    return textOf(key) !== undefined;
  },

  /** A key without a text comes back unchanged, whatever it holds. */
  t(key: string, { defaultValue = key, name = "" }: TextOptions = {}): string {
    return textOf(key)?.replaceAll("{{name}}", () => name) ?? defaultValue;
  },

  /** What is on screen follows with the next page load. Fails when the language can't be fetched. */
  async changeLanguage(language: Language): Promise<void> {
    const texts = await translationResources[language]().catch((cause) => {
      throw new Error("Não foi possível carregar o idioma. Tente novamente.", { cause });
    });
    active = { language, texts };
    storeLanguage(language);
  },
};
