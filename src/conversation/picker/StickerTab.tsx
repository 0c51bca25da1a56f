/*
 * Loads the saved stickers and shows them as tiles, leaving out those whose ids the parent reports
 * as deleted. Picking and deleting are only passed on.
 */
import CircularProgress from "@mui/material/CircularProgress";
import { useLoad } from "../../core/data/useLoad";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import styles from "./pickerTabs.module.css";
import { StickerTile } from "./StickerTile";
import type { Sticker } from "./sticker";
import { listStickers } from "./stickerService";

interface Props {
  /** Those that somebody has deleted here leave at once. */
  deleted: Sticker["id"][];
  onSelect: (sticker: Sticker) => void;
  onDelete: (sticker: Sticker) => void;
}

export function StickerTab({ deleted, onSelect, onDelete }: Props) {
  const { data, error, loading, reload } = useLoad("stickers", listStickers, { report: false });
  // The failure gives way to the spinner while a retry runs. A list that has already come is not
  // replaced by either.
  if (!data) {
    if (error && !loading) return <LoadFailure onRetry={reload} />;
    return <CircularProgress size={28} className={styles.waiting} />;
  }
  // Filtered before the check for an empty list: with sticker 4 alone in `data` and `deleted`
  // holding 4, the notice appears instead of an empty list.
  const stickers = data.filter(({ id }) => !deleted.includes(id));
  if (!stickers.length) return <p className={styles.notice}>Nenhum sticker salvo.</p>;
  return (
    <ul className={`${styles.tab} ${styles.tiles}`}>
      {stickers.map((sticker) => (
        <StickerTile
          key={sticker.id}
          sticker={sticker}
          onSelect={() => onSelect(sticker)}
          onDelete={() => onDelete(sticker)}
        />
      ))}
    </ul>
  );
}
