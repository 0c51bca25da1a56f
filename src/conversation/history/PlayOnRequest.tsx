import { type ReactNode, useState } from "react";
import { useObjectUrl } from "../../core/browser/useObjectUrl";
import { useSave } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { shownBytes } from "../media/files";
import { playAlone } from "../media/playAlone";
import styles from "./HistoryMedia.module.css";
import { loadHistoryFile } from "./historyFile";

/** The pressed button has gone: the keyboard goes on with the player that took its place. */
const takeFocus = (player: HTMLMediaElement | null) => {
  if (document.activeElement?.contains(player)) player?.focus({ preventScroll: true });
};

interface PlayerProps {
  src: string;
  controls: true;
  autoPlay: true;
  onPlay: typeof playAlone;
  ref: typeof takeFocus;
}

interface Props {
  path: string;
  button: string;
  icon: ReactNode;
  /** Draws the player, which gets these properties. */
  children: (player: PlayerProps) => ReactNode;
}

/** A sound or film that is fetched on a press, and then plays at once. */
export function PlayOnRequest({ path, button, icon, children }: Props) {
  const [file, setFile] = useState<Blob>();
  const src = useObjectUrl(file);
  const { saving, run } = useSave();
  const fetch = async () => setFile(shownBytes(await loadHistoryFile(path)));
  if (src) {
    return children({
      src,
      controls: true,
      autoPlay: true,
      onPlay: playAlone,
      ref: takeFocus,
    });
  }
  return (
    <ButtonWithSpinner
      size="small"
      variant="outlined"
      className={styles.button}
      startIcon={icon}
      loading={saving || file !== undefined}
      loadingPosition="start"
      onClick={() => void run(fetch, { action: "play" })}
    >
      {button}
    </ButtonWithSpinner>
  );
}
