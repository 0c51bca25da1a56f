/*
 * Loads one sound by its id and plays it in a small dialog, with the state of the loading shown
 * above the player.
 */
import { useObjectUrl } from "../../core/browser/useObjectUrl";
import { useLoad } from "../../core/data/useLoad";
import { InfoDialog } from "../../core/kit/dialog/InfoDialog";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import styles from "./callFlow.module.css";
import { readAudio } from "./callFlowService";

interface Props {
  id: number | string;
  name: string;
  onClose: () => void;
}

/** Plays what callers will hear. Closing it ends the sound. */
export function AudioPreview({ id, name, onClose }: Props) {
  const sound = useLoad(id, (signal) => readAudio(id, signal), { report: false, reread: false });
  // The player needs an address for the loaded data. Until there is one no audio element is
  // rendered, and `autoPlay` starts the sound as soon as it appears.
  const address = useObjectUrl(sound.data);
  return (
    <InfoDialog small title={name} onClose={onClose}>
      <LoadNotice of={sound} rows={3} />
      {address && <audio className={styles.player} controls autoPlay src={address} />}
    </InfoDialog>
  );
}
