/** A GIF that was chosen: its file, or only its address when the file could not be fetched. */
export type GifSelection = { url: string; file: File; isUrl?: false } | { url: string; isUrl: true };
