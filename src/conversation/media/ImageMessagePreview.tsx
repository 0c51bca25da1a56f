/*
 * Shows a picture of a conversation as a button that opens the lightbox, or a failure text with a
 * download button in its place. The bytes are read through readMedia and get an address within the
 * page from useFileAddress; until that exists, the picture is drawn straight from its source.
 * MeasuredPicture reports whether it could draw what it got, and this steers the waiting mark and
 * the failure text.
 */
import { useState } from "react";
import { mediaUrl } from "../../core/http/addresses";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { nameInAddress } from "../messages/messageMedia";
import { readMedia } from "./files";
import styles from "./ImageMessagePreview.module.css";
import { MeasuredPicture } from "./MeasuredPicture";
import { useDownload } from "./useDownload";
import { useFileAddress } from "./useFileAddress";

const PictureLightbox = lazyDialog(() =>
  import("./PictureLightbox").then((module) => module.PictureLightbox),
);

interface Props {
  imageUrl: string | null | undefined;
}

/** A picture of a conversation; a click shows it over the whole page. */
export function ImageMessagePreview({ imageUrl }: Props) {
  const source = mediaUrl(imageUrl);
  const picture = useFileAddress(source, (signal) => readMedia(source, signal));
  const [enlarged, setEnlarged] = useState(false);
  const [drawn, setDrawn] = useState(false);
  // Holds the refused address and not a mere flag: a refusal of source while the bytes are still
  // being read doesn't count, because only picture.address is compared with it below.
  const [broken, setBroken] = useState("");

  // What a customer calls a picture may be a page, which must not open where sessions are known.
  const { downloading, download } = useDownload(imageUrl, nameInAddress(imageUrl ?? "") ?? "imagem");

  if (picture.failed || !source || (picture.address && broken === picture.address)) {
    return (
      <div className={styles.failed}>
        <span>Não foi possível carregar a prévia da imagem.</span>
        {source && (
          <ButtonWithSpinner size="small" color="inherit" loading={downloading} onClick={download}>
            Abrir imagem
          </ButtonWithSpinner>
        )}
      </div>
    );
  }
  // The address is empty while the bytes are on their way, so source stands in and src changes
  // once they have come.
  const shown = picture.address || source;
  return (
    <>
      <button
        type="button"
        className={styles.frame}
        data-waiting={!drawn || undefined}
        onClick={() => setEnlarged(true)}
      >
        <MeasuredPicture
          src={shown}
          alt="image"
          onDrawn={() => setDrawn(true)}
          onRefused={() => setBroken(shown)}
        />
      </button>
      {enlarged && <PictureLightbox address={shown} onClose={() => setEnlarged(false)} />}
    </>
  );
}
