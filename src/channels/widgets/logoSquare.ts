/**
 * Finds the part of a logo that is not background and redraws it centred in a square PNG.
 * autoCropLogo decodes the file, draws it scaled down on a work canvas, has findContentBox search
 * those pixels, and copies the box it finds to the spot that placeInSquare works out on a second
 * canvas. Boxes are therefore measured in the work canvas's pixels, not the file's. Pixels are
 * numbered row by row, and number n starts at byte n * 4. The search and the placing use plain
 * numbers only, so they run without a DOM.
 */
interface Pixels {
  data: Uint8ClampedArray;
  width: number;
  height: number;
}

interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

type Colour = [red: number, green: number, blue: number];

/**
 * Alpha runs from 0 to 255; anything below this counts as empty, so a faint haze doesn't widen the
 * box.
 */
const clear = 16;

/** The part of a picture that is not its background, and the background's colour; none when it is transparent. */
export function findContentBox(
  { data, width, height }: Pixels,
  tolerance = 28,
): { box: Box; ground?: Colour } {
  const alpha = (place: number) => data[place * 4 + 3] ?? 0;
  const corners = [0, width - 1, (height - 1) * width, height * width - 1];
  // Where the first corner is clear there is no colour to fill a square with.
  const transparent = corners.filter((place) => alpha(place) < clear).length >= 3 || alpha(0) < clear;
  const ground: Colour = [data[0] ?? 0, data[1] ?? 0, data[2] ?? 0];
  // Every channel has to be within the tolerance: on a white ground with 28, a pixel of 227, 227,
  // 227 is still background, while 226 in one channel makes it content.
  const isGround = (place: number) =>
    alpha(place) < clear ||
    (!transparent &&
      ground.every((value, channel) => Math.abs((data[place * 4 + channel] ?? 0) - value) <= tolerance));

  // The edges start inside out, so the first content pixel sets them all; a right edge still at -1
  // afterwards means that nothing was found.
  let [left, top, right, bottom] = [width, height, -1, -1];
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (isGround(y * width + x)) continue;
      left = Math.min(left, x);
      right = Math.max(right, x);
      top = Math.min(top, y);
      // Rows are visited from top to bottom, so the latest row with content is the lowest one.
      bottom = y;
    }
  }
  const box =
    right < 0
      ? { left: 0, top: 0, width, height }
      : { left, top, width: right - left + 1, height: bottom - top + 1 };
  return transparent ? { box } : { box, ground };
}

/** Where a box stands in a square when it fills the room between its margins. */
export function placeInSquare({ width, height }: Box, size: number, margin: number) {
  const room = size * (1 - 2 * margin);
  // The smaller of the two scales keeps the proportions and lets the longer side fill the room;
  // small logos are enlarged as well.
  const scale = Math.min(room / width, room / height);
  const drawn = { width: width * scale, height: height * scale };
  return { left: (size - drawn.width) / 2, top: (size - drawn.height) / 2, ...drawn };
}

async function decode(file: File): Promise<HTMLImageElement> {
  const address = URL.createObjectURL(file);
  const image = new Image();
  image.src = address;
  try {
    await image.decode();
    return image;
  } catch {
    throw new Error("Não foi possível ler a imagem.");
  } finally {
    // The object URL holds on to the file until it is revoked, so it is released on success and on
    // failure, but only once decoding has finished with it.
    URL.revokeObjectURL(address);
  }
}

function canvasOf(width: number, height: number) {
  const canvas = document.createElement("canvas");
  Object.assign(canvas, { width, height });
  const context = canvas.getContext("2d", { willReadFrequently: true });
  if (!context) throw new Error("Não foi possível ajustar a imagem.");
  return { canvas, context };
}

/** Cuts a logo's edges off and centres it in a square, as a PNG. */
export async function autoCropLogo(file: File, size = 256, margin = 0.1): Promise<File> {
  const image = await decode(file);
  // Caps the longer side at 800 pixels and never enlarges: 1600 by 400 gets the factor 0.5 and
  // becomes 800 by 200.
  const factor = Math.min(1, 800 / Math.max(image.width, image.height));
  // A very thin picture could round to 0, and a canvas without width or height has no pixels to
  // read.
  const width = Math.max(1, Math.round(image.width * factor));
  const height = Math.max(1, Math.round(image.height * factor));
  const work = canvasOf(width, height);
  work.context.drawImage(image, 0, 0, width, height);
  const { box, ground } = findContentBox(work.context.getImageData(0, 0, width, height));

  const { canvas, context } = canvasOf(size, size);
  // The fill has to come before the logo, or it would cover it. Without a ground colour the square
  // stays transparent.
  if (ground) {
    context.fillStyle = `rgb(${ground.join(" ")})`;
    context.fillRect(0, 0, size, size);
  }
  const place = placeInSquare(box, size, margin);
  context.imageSmoothingQuality = "high";
  context.drawImage(
    work.canvas,
    box.left,
    box.top,
    box.width,
    box.height,
    place.left,
    place.top,
    place.width,
    place.height,
  );
  const png = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, "image/png"));
  // toBlob reports a failed encoding by passing null, not by throwing.
  if (!png) throw new Error("Não foi possível ajustar a imagem.");
  return new File([png], "logo.png", { type: "image/png" });
}
