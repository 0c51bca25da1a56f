/** Whether another page shows this one in a frame. */
export function isFramed(): boolean {
  try {
    return window.self !== window.top;
  } catch {
    return true;
  }
}

/** The site around may be any, so what it is told holds nothing of the visitor. */
function tellSite(message: { type: string; count?: number; sound?: boolean }): void {
  try {
    window.parent.postMessage(message, "*");
  } catch {
    // The rare works without its button knowing.
  }
}

/** Asks the button on the site to hide the rare. */
export const requestFrameClose = () => tellSite({ type: "tarvix:fechar" });

/** The button counts what nobody has seen, and sounds. */
export const tellNewMessages = (count: number, sound: boolean) =>
  tellSite({ type: "tarvix:nova-mensagem", count, sound });
