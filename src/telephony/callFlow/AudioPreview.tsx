import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { useObjectUrl } from "../../core/browser/useObjectUrl";
import { useLoad } from "../../core/data/useLoad";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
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
  const sound = useLoad(id, (signal) => readAudio(id, signal), { report: false });
  const address = useObjectUrl(sound.data);
  return (
    <DialogFrame small title={name} onClose={onClose}>
      <DialogContent>
        <LoadNotice of={sound} rows={3} />
        {address && <audio className={styles.player} controls autoPlay src={address} />}
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Fechar</Button>
      </DialogActions>
    </DialogFrame>
  );
}
