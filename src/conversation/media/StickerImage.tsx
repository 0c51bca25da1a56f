/*
 * Shows a sticker as a button: a loading text first, then the picture, or an error text if it
 * can't be read or drawn. loadSticker finds the bytes, useFileAddress gives them an address, and
 * MeasuredPicture draws it. A click runs the caller's onClick or, without one, shows the sticker
 * over the whole window.
 */
import { type MouseEvent, useState } from "react";
import { useSession } from "../../core/session/AuthContext";
import { MeasuredPicture } from "./MeasuredPicture";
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
  // The company is part of the key because the same sticker name leads to another folder in
  // another company.
  const sticker = useFileAddress(stickerUrl ? `${companyId} ${stickerUrl}` : "", (signal) =>
    loadSticker(stickerUrl ?? "", companyId, signal).catch((failure) => {
      // An aborted load is no error worth logging, but it is still thrown on so that the hook sees
      // it end.
      if (!signal.aborted) console.error("Erro ao carregar sticker:", failure);
      throw failure;
    }),
  );
  const [broken, setBroken] = useState<string>();

  const press = (event: MouseEvent) => {
    event.stopPropagation();
    if (onClick) onClick();
    else showFullWindow(sticker.address, "Sticker");
  };
  // Without onClick the button is disabled until there is an address that wasn't refused, so press
  // has a picture to show.
  const failed = sticker.failed || broken === sticker.address;
  return (
    <button
      type="button"
      className={styles.sticker}
      disabled={!onClick && (failed || sticker.loading)}
      onClick={press}
    >
      {failed ? (
        "Erro ao carregar sticker"
      ) : sticker.loading ? (
        <span className={styles.loading}>Carregando...</span>
      ) : (
        <MeasuredPicture
          src={sticker.address}
          alt="Sticker"
          onRefused={() => {
            console.error("Erro ao exibir sticker");
            setBroken(sticker.address);
          }}
        />
      )}
    </button>
  );
}
