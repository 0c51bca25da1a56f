/** Texts are found whatever their accents and capitals. */
export const normalizeSearchText = (text: string | null | undefined): string =>
  (text ?? "")
    .normalize("NFD")
    .replace(/[\u0300-\u036f]/g, "")
    .toLowerCase();
