import { type MouseEvent, useState } from "react";
import { useSession } from "../../core/session/AuthContext";
import styles from "./StickerImage.module.css";
import { showFullWindow } from "./showFullWindow";
import { loadSticker } from "./stickerFile";
import { useFileAddress } from "./useFileAddress";

interface Props {
  stickerUrl: string | null | undefined;
  /** What a click does instead of showing the sticker over the whole window. */
  onClick?: () => void;
}

export function StickerImage({ stickerUrl, onClick }: Props) {
  const { companyId } = useSession().user;
  const sticker = useFileAddress(stickerUrl ? `${companyId} ${stickerUrl}` : "", (signal) =>
    loadSticker(stickerUrl ?? "", companyId, signal).catch((failure) => {
      if (!signal.aborted) console.error("Erro ao carregar sticker:", failure);
      throw failure;
    }),
  );
  const [broken, setBroken] = useState("");

  const press = (event: MouseEvent) => {
    event.stopPropagation();
    if (onClick) onClick();
    else showFullWindow(sticker.address, "Sticker");
  };
  const show = () => {
    if (sticker.failed || (broken && broken === sticker.address)) {
      return <span className={styles.failed}>Erro ao carregar sticker</span>;
    }
    if (sticker.loading) return <span className={styles.loading}>Carregando...</span>;
    return (
      <button type="button" onClick={press}>
        <img
          src={sticker.address}
          alt="Sticker"
          onError={() => {
            console.error("Erro ao exibir sticker");
            setBroken(sticker.address);
          }}
        />
      </button>
    );
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only widens the reach of the button within
    // biome-ignore lint/a11y/useKeyWithClickEvents: the button within answers the keyboard
    <div className={styles.sticker} onClick={onClick}>
      {show()}
    </div>
  );
}
