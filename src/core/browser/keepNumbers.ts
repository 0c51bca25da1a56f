/** Whoever scrolls with the pointer over the number that they have just typed doesn't mean to change it. */
export function keepNumbers(): void {
  const leaveAlone = ({ target }: Event) => {
    if (!(target instanceof HTMLInputElement) || target.type !== "number" || target.readOnly) return;
    // The browser counts up or down right after the event, and only where something can be typed.
    target.readOnly = true;
    setTimeout(() => {
      target.readOnly = false;
    });
  };
  addEventListener("wheel", leaveAlone, { capture: true, passive: true });
}
