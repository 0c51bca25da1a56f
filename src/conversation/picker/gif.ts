/** An animated picture that the search found. */
export interface GifItem {
  id: string;
  title: string;
  /** Small, for the list. */
  url: string;
  /** As it is sent. */
  originalUrl: string;
}

/** A GIF that was chosen: its file, or only its address when the file could not be fetched. */
export type GifSelection = { url: string; file: File; isUrl?: false } | { url: string; isUrl: true };
