/** A message as one of its readers gets it. */
export const withSampleName = (text: string): string =>
  text.replace(/\{\{\s*(?:name|nome)\s*\}\}/gi, "Maria");
