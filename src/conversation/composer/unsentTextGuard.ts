/** Which conversation holds text that was typed and not sent; whoever leaves is asked first. */
export const unsentTextGuard: { ticketId: number | null; hasText: boolean } = {
  ticketId: null,
  hasText: false,
};

/** A composer only ever clears its own mark. */
export function setUnsentText(ticketId: number, hasText: boolean): void {
  if (hasText) {
    unsentTextGuard.ticketId = ticketId;
    unsentTextGuard.hasText = true;
  } else if (unsentTextGuard.ticketId === ticketId || unsentTextGuard.ticketId === null) {
    unsentTextGuard.ticketId = null;
    unsentTextGuard.hasText = false;
  }
}
