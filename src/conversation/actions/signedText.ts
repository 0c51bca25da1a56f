/** Parts a message's text from the signature that stands above it, which is not what its author corrects. */
export function signedText(body: string | undefined): { signature: string; text: string } {
  const signature = /^\*[^*\r\n]{2,60}:\*\r?\n/.exec(body ?? "")?.[0] ?? "";
  return { signature, text: (body ?? "").slice(signature.length) };
}
