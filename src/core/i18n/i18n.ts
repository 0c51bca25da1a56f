import i18next from "i18next";

export type Language = "pt" | "en" | "es";

/** Looks up the catalogued texts. A key without a text comes back unchanged. */
export const i18n = i18next.createInstance();
