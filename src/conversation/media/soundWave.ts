const most = 37;

/** How many bars the picture of a sound has. Long sounds get few more than short ones. */
export function barCount(seconds: number): number {
  const known = Number.isFinite(seconds) && seconds > 0 ? seconds : 10;
  if (known <= 10) return Math.floor(2 * known) || 10;
  return known <= 60 ? 20 + Math.floor((known - 10) / 3) : most;
}

/** The bars' heights in per cent. They only decorate: nothing reads the sound itself. */
export const drawBars = (seconds: number): number[] =>
  Array.from({ length: barCount(seconds) }, () => 15 + Math.random() * 25);

/** Minutes and seconds. */
export function clock(seconds: number): string {
  const whole = Number.isFinite(seconds) ? Math.floor(seconds) : 0;
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, "0")}`;
}

export const nextSpeed = (speed: number): number => (speed === 1 ? 1.5 : speed === 1.5 ? 2 : 1);

/** iPhones don't play Ogg; the back end keeps an MP3 beside it. */
export function soundSource(address: string, browser: string): { src: string; type: string } {
  return /iPad|iPhone|iPod/.test(browser)
    ? { src: address.replace(".ogg", ".mp3"), type: "audio/mp3" }
    : { src: address, type: "audio/ogg" };
}
