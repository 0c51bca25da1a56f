/** How bright a colour "#rrggbb" looks, from 0 to 1, as the WCAG measure it. */
function relativeLuminance(color: string): number {
  const [red = 0, green = 0, blue = 0] = [color.slice(1, 3), color.slice(3, 5), color.slice(-2)].map(
    (part) => {
      const share = Number.parseInt(part, 16) / 255;
      return share <= 0.03928 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
    },
  );
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

function contrastRatio(one: string, other: string): number {
  const [darker = 0, lighter = 0] = [one, other].map(relativeLuminance).sort((a, b) => a - b);
  return (lighter + 0.05) / (darker + 0.05);
}

/** White or black, whichever is easier to read on a colour. */
export const contrastTextColor = (color: string): "#ffffff" | "#000000" =>
  contrastRatio(color, "#ffffff") > contrastRatio(color, "#000000") ? "#ffffff" : "#000000";
