/** Texts are found whatever their accents and capitals. */
export const normalizeSearchText = (text: string | null | undefined): string =>
  // A malformed record may hold anything; it mustn't end the search for all others.
  String(text ?? "")
    .normalize("NFD")
    .replace(/[\u0300-\u036f]/g, "")
    .toLowerCase();
