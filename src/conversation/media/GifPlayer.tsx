/*
 * Shows an animated picture or a short looping film inside a button that starts it again. The file
 * is fetched through a hook, whose address is preferred; while there is none, or when it could not
 * be drawn, the source address is shown instead. A restart takes the address away for a moment and
 * gives it back, while the button holds its size.
 */
import { type MouseEvent, useState } from "react";
import { mediaUrl } from "../../core/http/addresses";
import { useSession } from "../../core/session/AuthContext";
import styles from "./GifPlayer.module.css";
import { MeasuredPicture } from "./MeasuredPicture";
import { fileOf } from "./stickerFile";
import { useFileAddress } from "./useFileAddress";

interface Props {
  gifUrl: string | null | undefined;
}

function addressOf(gif: string, companyId: number | undefined): string {
  // What begins with "http" or "/" is already an address. A bare name belongs to a public folder:
  // "a.gif" for company 5 becomes "/public/company5/a.gif", and without a company "/public/a.gif".
  if (/^(?:http|\/)/.test(gif)) return mediaUrl(gif);
  return mediaUrl(companyId ? `/public/company${companyId}/${gif}` : `/public/${gif}`);
}

/** An animated picture, which services also deliver as a short film. A click plays it from its beginning. */
export function GifPlayer({ gifUrl }: Props) {
  const { companyId } = useSession().user;
  const source = gifUrl ? addressOf(gifUrl, companyId) : "";
  const gif = useFileAddress(source, async (signal) => {
    console.debug("DEBUG GIF - carregando:", source);
    try {
      return await fileOf(await fetch(source, { signal }));
    } catch (failure) {
      // An aborted fetch is no error worth logging, but it is thrown on like any other, so the
      // hook learns that no file came.
      if (!signal.aborted) console.error("Erro ao carregar GIF:", failure);
      throw failure;
    }
  });
  const [pointed, setPointed] = useState(false);
  /** The size that it keeps while it begins again. */
  const [restarting, setRestarting] = useState<{ width: number; height: number }>();
  const [drawn, setDrawn] = useState(false);
  const [broken, setBroken] = useState("");

  const shown = gif.address && gif.address !== broken ? gif.address : source;
  const restart = ({ currentTarget }: MouseEvent<HTMLElement>) => {
    setPointed(false);
    // The size is measured before the address goes, since media without a source could let the
    // button collapse and shift what lies around it.
    setRestarting({ width: currentTarget.offsetWidth, height: currentTarget.offsetHeight });
    setTimeout(() => setRestarting(undefined), 10);
  };
  const media = {
    src: restarting ? undefined : shown || undefined,
    onLoad: () => setDrawn(true),
    onLoadedData: () => setDrawn(true),
    // Keeps the address that failed instead of a mere flag, so a later, different one is still
    // tried.
    onError: () => setBroken(gif.address),
  };
  return (
    <button
      type="button"
      className={styles.gif}
      aria-label="Reiniciar GIF"
      data-waiting={!drawn || undefined}
      style={restarting}
      onClick={restart}
      onPointerEnter={() => setPointed(true)}
      onPointerLeave={() => setPointed(false)}
    >
      {gifUrl?.toLowerCase().includes("mp4") ? (
        <video {...media} autoPlay loop muted playsInline />
      ) : (
        <MeasuredPicture src={media.src} alt="GIF" onDrawn={media.onLoad} onRefused={media.onError} />
      )}
      {pointed && <span className={styles.label}>GIF</span>}
    </button>
  );
}
