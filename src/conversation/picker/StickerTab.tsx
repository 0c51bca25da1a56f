import Close from "@mui/icons-material/Close";
import CircularProgress from "@mui/material/CircularProgress";
import { useEffect } from "react";
import { api, body } from "../../core/http/api";
import { LoadFailure } from "../../core/kit/LoadFailure";
import { useLoad } from "../../core/kit/useLoad";
import { useSession } from "../../core/session/AuthContext";
import { StickerImage } from "../media/StickerImage";
import styles from "./pickerTabs.module.css";
import { savedStickerUrl } from "./savedStickerUrl";
import type { Sticker } from "./sticker";

interface Props {
  /** Rises when a sticker was deleted. */
  deletions: number;
  onSelect: (sticker: Sticker) => void;
  onDelete: (sticker: Sticker) => void;
}

export function StickerTab({ deletions, onSelect, onDelete }: Props) {
  const { data, error, loading, reload } = useLoad(deletions, (signal) =>
    api.get<Sticker[]>("/stickers", { signal }).then(body),
  );
  if (!data) {
    if (error && !loading) return <LoadFailure onRetry={reload} />;
    return <CircularProgress size={28} className={styles.waiting} />;
  }
  if (!data.length) return <p className={styles.notice}>Nenhum sticker salvo.</p>;
  return (
    <ul className={`${styles.tab} ${styles.tiles}`}>
      {data.map((sticker) => (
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

interface TileProps {
  sticker: Sticker;
  onSelect: () => void;
  onDelete: () => void;
}

function StickerTile({ sticker, onSelect, onDelete }: TileProps) {
  const address = savedStickerUrl(sticker, useSession().user.companyId);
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
