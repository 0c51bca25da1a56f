import { useState } from "react";
import { mediaUrl } from "../../core/http/addresses";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { mayOpenInTab, readMedia } from "./files";
import styles from "./ImageMessagePreview.module.css";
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

  if (picture.failed || !source) {
    return (
      <div className={styles.failed}>
        <span>Não foi possível carregar a prévia da imagem.</span>
        {source && (
          <a
            href={source}
            target="_blank"
            rel="noopener noreferrer"
            {...(!mayOpenInTab(source) && { download: "" })}
          >
            Abrir imagem
          </a>
        )}
      </div>
    );
  }
  const shown = picture.address || source;
  return (
    <>
      <button type="button" className={styles.frame} onClick={() => setEnlarged(true)}>
        {/* biome-ignore lint/a11y/noRedundantAlt: nobody has described what the picture shows */}
        <img src={shown} alt="image" />
      </button>
      {enlarged && <PictureLightbox address={shown} onClose={() => setEnlarged(false)} />}
    </>
  );
}
