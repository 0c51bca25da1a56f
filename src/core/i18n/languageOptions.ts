import type { Language } from "./i18n";

/** The languages of the interface, in the order in which they are offered. */
export const languageOptions: readonly { language: Language; flag: string; name: string }[] = [
  { language: "pt", flag: "/flags/br.webp", name: "Português" },
  { language: "en", flag: "/flags/us.webp", name: "English" },
  { language: "es", flag: "/flags/es.webp", name: "Español" },
];
