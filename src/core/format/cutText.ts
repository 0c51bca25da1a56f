/** Text with an end: whole up to the limit, else its beginning and three dots. No emoji is cut in half. */
export function cutText(text: string | null | undefined, limit: number): string {
  const whole = text ?? "";
  return whole.length > limit ? `${whole.slice(0, limit).replace(/[\uD800-\uDBFF]$/, "")}...` : whole;
}
