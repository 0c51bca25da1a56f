import type { Language } from "./i18n";

const storageKey = "language";

/** The language chosen in this browser. Anything else that stands there becomes Portuguese. */
export function readStoredLanguage(): Language {
  try {
    const stored = localStorage.getItem(storageKey);
    if (stored === "pt" || stored === "en" || stored === "es") return stored;
  } catch {
    return "pt";
  }
  storeLanguage("pt");
  return "pt";
}

export function storeLanguage(language: Language): void {
  try {
    localStorage.setItem(storageKey, language);
  } catch {
    // Without storage the choice lasts as long as the page.
  }
}
