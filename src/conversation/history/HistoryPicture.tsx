/*
 * Puts off fetching a picture until its frame comes near the visible area, then shows it as a link
 * that opens it in a new tab. Once `seen` turns true, useFileAddress gets the real path in place
 * of an empty one, and the address, failure and reload it gives back decide between picture, retry
 * button and spinner.
 */
import CircularProgress from "@mui/material/CircularProgress";
import { useEffect, useRef, useState } from "react";
import { MeasuredPicture } from "../media/MeasuredPicture";
import { useFileAddress } from "../media/useFileAddress";
import styles from "./HistoryMedia.module.css";
import { loadHistoryFile } from "./historyFile";

interface Props {
  path: string;
  name: string;
  sticker: boolean;
}

/** A picture, fetched when it comes into sight. Its frame has its size before, so that nothing around it moves. */
export function HistoryPicture({ path, name, sticker }: Props) {
  const frame = useRef<HTMLDivElement>(null);
  const [seen, setSeen] = useState(false);
  // Keeps the address that could not be drawn, not a mere flag: when a reload brings a different
  // address the two no longer match, and the picture is tried again without a reset.
  const [refused, setRefused] = useState("");
  const picture = useFileAddress(seen ? path : "", (signal) => loadHistoryFile(path, signal));

  useEffect(() => {
    const element = frame.current;
    // `seen` never goes back to false, so a picture that has been in sight gets no second
    // observer.
    if (!element || seen) return;
    const observer = new IntersectionObserver(
      (entries) => {
        if (entries.some(({ isIntersecting }) => isIntersecting)) setSeen(true);
      },
      { scrollMargin: "200px" },
    );
    observer.observe(element);
    return () => observer.disconnect();
  }, [seen]);

  return (
    <div ref={frame} className={styles.picture} data-sticker={sticker || undefined}>
      {picture.address && picture.address !== refused ? (
        <a href={picture.address} target="_blank" rel="noopener">
          <MeasuredPicture src={picture.address} alt={name} onRefused={() => setRefused(picture.address)} />
        </a>
      ) : picture.failed || picture.address ? (
        <button type="button" onClick={picture.reload}>
          Não foi possível carregar a imagem. Tentar novamente
        </button>
      ) : (
        <CircularProgress size={20} aria-label="Carregando imagem" />
      )}
    </div>
  );
}
