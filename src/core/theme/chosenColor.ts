type Channels = readonly [red: number, green: number, blue: number];

let pen: CanvasRenderingContext2D | null | undefined;

/** The browser's own reading of a name or another notation: "#rrggbb", or "rgba(…)" where something shines through. */
function readNotation(text: string): string {
  pen ??= document.createElement("canvas").getContext("2d");
  if (!pen) return "";
  // What is no colour leaves the former one.
  const [one, other] = ["#000000", "#ffffff"].map((former) => {
    pen!.fillStyle = former;
    pen!.fillStyle = text;
    return pen!.fillStyle;
  });
  return one === other ? one! : "";
}

function channelsOf(text: string): Channels | undefined {
  const digits = /^#([\da-f]{3,4}|[\da-f]{6}|[\da-f]{8})$/i.exec(text)?.[1];
  const parts = digits
    ? (digits.length < 6 ? digits.replace(/./g, "$&$&") : digits)
        .match(/../g)!
        .map((part) => Number.parseInt(part, 16))
    : text.startsWith("rgba(")
      ? text.slice(5, -1).split(",").map(Number)
      : undefined;
  if (!parts) return;
  const [red = 0, green = 0, blue = 0, last] = parts;
  const opacity = last === undefined ? 1 : digits ? last / 255 : last;
  if (!opacity) return;
  const onWhite = (channel: number) => Math.round(255 - (255 - channel) * opacity);
  return [onWhite(red), onWhite(green), onWhite(blue)];
}

const written = (channels: Channels) =>
  `#${channels.map((channel) => channel.toString(16).padStart(2, "0")).join("")}`;

/**
 * A colour that somebody has chosen, as "#rrggbb", whatever its notation; nothing for what is none. Only this may
 * reach a style: a text such as "url(https://…)" would make every colleague's browser call that address.
 */
export function safeColor(color: unknown): string | undefined {
  if (typeof color !== "string") return;
  const text = color.trim();
  const channels = channelsOf(/^(?:#|$)/.test(text) ? text : readNotation(text));
  return channels && written(channels);
}

/** How bright a colour looks, from 0 to 1, as the WCAG measure it. */
function luminance(channels: Channels): number {
  const [red = 0, green = 0, blue = 0] = channels.map((channel) => {
    const share = channel / 255;
    return share <= 0.03928 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

const contrastToWhite = (channels: Channels) => 1.05 / (luminance(channels) + 0.05);
const contrastToBlack = (channels: Channels) => (luminance(channels) + 0.05) / 0.05;

/** White or black, whichever is easier to read on a colour. */
export function contrastTextColor(color: string): "#ffffff" | "#000000" {
  const channels = channelsOf(safeColor(color) ?? "#ffffff")!;
  return contrastToWhite(channels) > contrastToBlack(channels) ? "#ffffff" : "#000000";
}

/** Whether large white words can be read on a colour, for grounds on which they are white unless they can't. */
export const readsWhite = (color: string): boolean =>
  contrastToWhite(channelsOf(safeColor(color) ?? "#ffffff")!) >= 3;

/** The style of words on a colour that somebody has chosen; none without a colour. */
export function chosenGround(color: unknown): { background: string; color: string } | undefined {
  const background = safeColor(color);
  return background ? { background, color: contrastTextColor(background) } : undefined;
}

/** A chosen colour, as dark as white words on it need. */
export function groundOfWhite(color: unknown): string | undefined {
  const safe = safeColor(color);
  if (!safe) return;
  let channels = channelsOf(safe)!;
  while (contrastToWhite(channels) < 4.5) {
    const [red, green, blue] = channels;
    channels = [Math.floor(red * 0.97), Math.floor(green * 0.97), Math.floor(blue * 0.97)];
  }
  return written(channels);
}
