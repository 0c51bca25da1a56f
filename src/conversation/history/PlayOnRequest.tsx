import { type ReactNode, useState } from "react";
import { toastError } from "../../core/http/toastError";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { playAlone } from "../media/playAlone";
import { useFileAddress } from "../media/useFileAddress";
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
  const [requests, setRequests] = useState(0);
  const file = useFileAddress(requests ? `${path} ${requests}` : "", (signal) =>
    loadHistoryFile(path, signal).catch((failure) => {
      if (!signal.aborted) toastError(failure, true);
      throw failure;
    }),
  );
  if (file.address) {
    return children({
      src: file.address,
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
      loading={requests > 0 && !file.failed}
      loadingPosition="start"
      onClick={() => setRequests((count) => count + 1)}
    >
      {button}
    </ButtonWithSpinner>
  );
}
