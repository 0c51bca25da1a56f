/*
 * Lays out the three tabs of the picker and mounts only the chosen one. It keeps no state of its
 * own: the tab and the GIF search come in through `place`, and each change goes back up through
 * `onPlace`. Picks and deletions pass straight through to the parent's handlers.
 */
import Tab from "@mui/material/Tab";
import Tabs from "@mui/material/Tabs";
import { useId } from "react";
import { EmojiTab } from "./EmojiTab";
import { GifTab } from "./GifTab";
import type { GifSelection } from "./gif";
import styles from "./PickerPanel.module.css";
import { StickerTab } from "./StickerTab";
import type { Sticker } from "./sticker";

/**
 * The position is the tab's value, because MUI numbers tabs that have none. Reordering these
 * entries means changing the checks for 0, 1 and 2 in the panel as well.
 */
const tabs = [
  { label: "😀", title: "Emojis" },
  { label: "GIF", title: "GIFs" },
  { label: "📌", title: "Stickers salvos" },
];

/** Where the agent was; the next opening begins there. */
interface Place {
  tab: number;
  gifSearch: string;
}

interface Props {
  place: Place;
  onPlace: (place: Place) => void;
  deleted: Sticker["id"][];
  onSelectEmoji: (emoji: { native: string }) => void;
  /**
   * Its absence is passed on as `wanted` being false, so the GIF tab can close without fetching a
   * file.
   */
  onSelectGif?: (gif: GifSelection) => void;
  onSelectSticker: (sticker: Sticker) => void;
  onDeleteSticker: (sticker: Sticker) => void;
  onClose: () => void;
}

/**
 * Both changes copy the rest of `place`. Going from `{ tab: 1, gifSearch: "gato" }` to the
 * stickers gives `{ tab: 2, gifSearch: "gato" }`, and the search is still there on the way back.
 */
export function PickerPanel(props: Props) {
  const { place, onPlace } = props;
  const { tab } = place;
  // Prefix that ties tabs and content together for screen readers and stays distinct when several
  // panels are on one page.
  const id = useId();
  return (
    <>
      <Tabs
        value={tab}
        onChange={(_event, next: number) => onPlace({ ...place, tab: next })}
        variant="fullWidth"
        className={styles.tabs}
      >
        {tabs.map(({ label, title }, index) => (
          <Tab
            key={title}
            label={label}
            title={title}
            id={`${id}-${index}`}
            aria-controls={`${id}-content`}
            className={styles.tab}
          />
        ))}
      </Tabs>
      <div
        id={`${id}-content`}
        role="tabpanel"
        aria-labelledby={`${id}-${tab}`}
        className={styles.content}
        data-emojis={tab === 0 || undefined}
      >
        {tab === 0 && <EmojiTab onSelect={props.onSelectEmoji} />}
        {tab === 1 && (
          <GifTab
            search={place.gifSearch}
            onSearch={(gifSearch) => onPlace({ ...place, gifSearch })}
            wanted={Boolean(props.onSelectGif)}
            onSelect={(gif) => props.onSelectGif?.(gif)}
            onClose={props.onClose}
          />
        )}
        {tab === 2 && (
          <StickerTab
            deleted={props.deleted}
            onSelect={props.onSelectSticker}
            onDelete={props.onDeleteSticker}
          />
        )}
      </div>
    </>
  );
}
