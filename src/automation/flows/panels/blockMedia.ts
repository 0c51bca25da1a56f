/** A picture that goes out with a block's message. */
export interface FlowImageEntry {
  [key: string]: unknown;
  fileId: number;
  position?: "before" | "after";
  /** The message becomes the picture's caption where the channel allows it. */
  caption?: boolean;
  enabled?: boolean;
  repeat?: "always" | "first_entry";
}

/** A picture of the company's library. */
export interface FlowImage {
  id: number;
  name: string;
  width: number;
  height: number;
  bytes: number;
}

/** Another picture takes the first one's place and its ways; the further ones stay. */
export function chooseImage(media: FlowImageEntry[], { id }: Pick<FlowImage, "id">): FlowImageEntry[] {
  const [first, ...others] = media;
  const { position = "before", caption = false, repeat = "always" } = first ?? {};
  return [{ fileId: id, position, caption, enabled: true, repeat }, ...others];
}

/** Changes the first picture; after the message there is nothing that it could be the caption of. */
export function changeImage(media: FlowImageEntry[], changes: Partial<FlowImageEntry>): FlowImageEntry[] {
  const [first, ...others] = media;
  if (!first) return media;
  return [{ ...first, ...changes, ...(changes.position === "after" && { caption: false }) }, ...others];
}

export const allowedImages = ["image/jpeg", "image/png", "image/webp"];

/** Why a file can't be taken. */
export function refusedImage(
  { type, size }: Pick<File, "type" | "size">,
  maxBytes: number,
): string | undefined {
  if (!allowedImages.includes(type)) return "Use JPG, PNG ou WEBP. GIF e SVG não são aceitos.";
  return size > maxBytes ? `Limite de ${inMegabytes(maxBytes)} MB por imagem.` : undefined;
}

export const inMegabytes = (bytes: number): number => Math.round(bytes / 1_048_576);
