/*
 * Shows one saved sticker with its delete button, or a short notice when no address can be made
 * for it.
 */
import Close from "@mui/icons-material/Close";
import { useEffect } from "react";
import { useSession } from "../../core/session/AuthContext";
import { StickerImage } from "../media/StickerImage";
import styles from "./StickerTile.module.css";
import { savedStickerUrl } from "./savedStickerUrl";
import type { Sticker } from "./sticker";

interface Props {
  sticker: Sticker;
  onSelect: () => void;
  onDelete: () => void;
}

export function StickerTile({ sticker, onSelect, onDelete }: Props) {
  // Empty when the sticker has no path or the user no company id.
  const address = savedStickerUrl(sticker, useSession().user.companyId);
  // Logging in an effect reports a broken sticker when it or its address changes, not at each
  // render.
  useEffect(() => {
    if (!address) console.error("URL do sticker vazia:", sticker);
  }, [address, sticker]);
  if (!address) return <li className={styles.broken}>URL inválida</li>;
  return (
    <li className={styles.sticker}>
      <StickerImage stickerUrl={address} onClick={onSelect} />
      <button type="button" className={styles.delete} aria-label="Excluir Sticker" onClick={onDelete}>
        <Close />
      </button>
    </li>
  );
}
