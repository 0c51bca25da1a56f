/** The code as a bank's app takes it: messengers break it over several lines. */
export function sanitizePixCode(text: string | null | undefined): string {
  return (text ?? "").trim().replace(/[\r\n\t]/g, "");
}

const shortestCode = 60;

/** Whether the whole text is a Pix copy-and-paste code. */
export function isPixCopyPaste(text: string | null | undefined): boolean {
  const code = sanitizePixCode(text);
  return code.length >= shortestCode && code.startsWith("000201") && /br\.gov\.bcb\.pix/i.test(code);
}
