/** A message as one of its readers gets it. */
export const withSampleName = (text: string): string =>
  text.replace(/\{\{\s*(?:name|nome)\s*\}\}/gi, "Maria");

/** A message in one line, with its placeholder in the form that people read most easily. */
export const messageSnippet = (text: string | null | undefined): string =>
  (text ?? "")
    .replace(/\{\{\s*(?:name|nome)\s*\}\}/gi, "{nome}")
    .replace(/\s+/g, " ")
    .trim();
