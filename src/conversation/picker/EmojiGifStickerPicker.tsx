/*
 * Shows a button that opens a floating panel for emojis, GIFs and stickers, and hands what was
 * picked to the caller's handlers. The panel's code is loaded on demand and the panel unmounts at
 * closing, so whatever must outlast one opening is held here and passed down. A deletion goes from
 * the panel to a confirmation dialog beside it, then to the service, and the id comes back to the
 * panel as a filter.
 */
import EmojiEmotions from "@mui/icons-material/EmojiEmotionsOutlined";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import { type KeyboardEvent, useEffect, useRef, useState } from "react";
import { useBackCloses } from "../../core/browser/useBackCloses";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import styles from "./EmojiGifStickerPicker.module.css";
import type { GifSelection } from "./gif";
import type { Sticker } from "./sticker";
import { deleteSticker } from "./stickerService";

const ConfirmationModal = lazyDialog(() =>
  import("../../core/kit/dialog/ConfirmationModal").then((module) => module.ConfirmationModal),
);
/**
 * Shared by the pointer entering the button and by the first opening. A module that has been
 * imported is kept, so the hover gives the later opening a head start.
 */
const loadPanel = () => import("./PickerPanel");

interface Props {
  disabled?: boolean;
  /** `native` is the emoji as text. */
  onSelectEmoji: (emoji: { native: string }) => void;
  /**
   * Without it the GIF tab still shows, but a press on a GIF only closes the panel.
   */
  onSelectGif?: (gif: GifSelection) => void;
  onSelectSticker?: (sticker: Sticker) => void;
}

/** Stands in the composer's area, which must be positioned: the panel opens above its lower edge. */
export function EmojiGifStickerPicker({ disabled = false, ...handlers }: Props) {
  /** Undefined until the first opening, which fetches the panel. */
  const [open, setOpen] = useState<boolean>();
  const [place, setPlace] = useState({ tab: 0, gifSearch: "" });
  // The sticker whose deletion is being asked about; null keeps the dialog closed.
  const [leaving, setLeaving] = useState<Sticker | null>(null);
  // Grows with each confirmed deletion, so the sticker list can drop a tile without being loaded
  // again.
  const [deleted, setDeleted] = useState<Sticker["id"][]>([]);
  const toggle = useRef<HTMLButtonElement>(null);
  const panel = useRef<HTMLDivElement>(null);
  const { run } = useSave();
  // Disabling hides the panel but leaves `open` as it was, so the panel returns when `disabled` is
  // lifted.
  const shown = Boolean(open) && !disabled;
  // After the first click `open` is true or false and never undefined again, so the key stays
  // "panel" through later closings.
  const fetched = useLoad(open === undefined ? null : "panel", loadPanel, { report: false });
  const Panel = fetched.data?.PickerPanel;

  useEffect(() => {
    if (!shown) return;
    const press = ({ target }: MouseEvent) => {
      // The button counts as inside. If a press on it closed the panel here, the click that
      // follows would open it again.
      const inside = [panel, toggle].some(({ current }) => current?.contains(target as Node));
      if (!inside) setOpen(false);
    };
    // Listens in the capture phase, so that a press is noticed even where an element further down
    // stops it from bubbling.
    document.addEventListener("mousedown", press, true);
    return () => document.removeEventListener("mousedown", press, true);
  }, [shown]);

  /** The focus must not go down with the panel; the composer may take it from here. */
  const close = () => {
    // Has to run while the panel is still mounted. A focus that already lies elsewhere is left
    // alone.
    if (panel.current?.contains(document.activeElement)) toggle.current?.focus();
    setOpen(false);
  };
  useBackCloses(shown, close);
  const leave = (event: KeyboardEvent) => {
    // An Escape that a control inside has used, and marked with `preventDefault`, does not close
    // the panel.
    if (event.key !== "Escape" || event.defaultPrevented) return;
    event.stopPropagation();
    close();
  };
  const remove = async ({ id }: Sticker) => {
    // Only a truthy result of `run` adds the id, so the tile stays after a failed deletion. The
    // updater form keeps both ids when two deletions end close together.
    if (await run(() => deleteSticker(id), { record: id })) setDeleted((held) => [...held, id]);
  };

  return (
    <>
      <IconButton
        ref={toggle}
        aria-label="emojiGifStickerPicker"
        aria-expanded={shown}
        title="Emojis, GIFs e stickers"
        disabled={disabled}
        onPointerEnter={() => void loadPanel().catch(() => undefined)}
        onClick={() => setOpen(!open)}
        onKeyDown={shown ? leave : undefined}
      >
        <EmojiEmotions />
      </IconButton>
      {shown && (
        <div
          ref={panel}
          role="dialog"
          aria-label="Emojis, GIFs e stickers"
          className={styles.panel}
          onKeyDown={leave}
        >
          {Panel ? (
            <Panel
              place={place}
              onPlace={setPlace}
              deleted={deleted}
              onSelectEmoji={(emoji) => {
                // Closing comes first: it moves the focus to the button, and the handler can then
                // move it on. The other way round, the button could take it back.
                close();
                handlers.onSelectEmoji(emoji);
              }}
              onSelectGif={handlers.onSelectGif}
              onSelectSticker={(sticker) => {
                close();
                handlers.onSelectSticker?.(sticker);
              }}
              onDeleteSticker={(sticker) => {
                // The question gives the focus back to where it was, and the panel will be gone by then.
                toggle.current?.focus();
                // The dialog lies outside both `panel` and `toggle`, so a mouse press in it closes
                // the panel through the document listener.
                setLeaving(sticker);
              }}
              onClose={close}
            />
          ) : fetched.error && !fetched.loading ? (
            <LoadFailure onRetry={fetched.reload} />
          ) : (
            <CircularProgress size={28} className={styles.waiting} />
          )}
        </div>
      )}
      <ConfirmationModal
        title="Excluir Sticker"
        open={Boolean(leaving)}
        onClose={() => setLeaving(null)}
        onConfirm={() => leaving && void remove(leaving)}
      >
        Deseja realmente excluir este sticker?
      </ConfirmationModal>
    </>
  );
}
