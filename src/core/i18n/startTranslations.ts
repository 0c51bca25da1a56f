import { i18n } from "./i18n";
import { readStoredLanguage } from "./storedLanguage";

/** Brings the interface into this browser's language. Screens draw only after that. */
export async function startTranslations(): Promise<void> {
  const language = readStoredLanguage();
  if (language === i18n.language) return;
  try {
    await i18n.changeLanguage(language);
  } catch {
    console.warn("Não foi possível aplicar o idioma salvo:", language);
  }
}
