/** A number of minutes as people say it: "45 min", "1 h 15 min", "2 d 3 h". */
export function formatMinutes(minutes: number | string | null | undefined): string {
  const value = minutes === null || minutes === undefined ? Number.NaN : Number(minutes);
  if (!Number.isFinite(value)) return "—";
  const whole = Math.max(0, Math.round(value));
  if (whole < 60) return `${whole} min`;
  const [large, small, units] =
    whole < 1440
      ? [Math.floor(whole / 60), whole % 60, ["h", "min"]]
      : [Math.floor(whole / 1440), Math.floor((whole % 1440) / 60), ["d", "h"]];
  return small ? `${large} ${units[0]} ${small} ${units[1]}` : `${large} ${units[0]}`;
}

/** Seconds as a clock shows them: "01:05". */
export function formatCountdown(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds));
  return [Math.floor(whole / 60), whole % 60].map((part) => String(part).padStart(2, "0")).join(":");
}
