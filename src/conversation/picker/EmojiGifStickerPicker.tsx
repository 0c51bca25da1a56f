import type { GifSelection } from "./gif";
import type { Sticker } from "./sticker";

interface Props {
  disabled?: boolean;
  /** `native` is the emoji as text. */
  onSelectEmoji: (emoji: { native: string }) => void;
  onSelectGif?: (gif: GifSelection) => void;
  onSelectSticker?: (sticker: Sticker) => void;
}

/** Stands in the composer's area, which must be positioned: the panel opens above its lower edge. */
export function EmojiGifStickerPicker(_props: Props) {
  return null;
}
