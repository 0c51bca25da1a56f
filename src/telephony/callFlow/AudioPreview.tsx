import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { useObjectUrl } from "../../core/browser/useObjectUrl";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import styles from "./callFlow.module.css";

interface Props {
  name: string;
  sound: Blob;
  onClose: () => void;
}

/** Plays what callers will hear. Closing it ends the sound. */
export function AudioPreview({ name, sound, onClose }: Props) {
  const address = useObjectUrl(sound);
  return (
    <DialogFrame small title={name} onClose={onClose}>
      <DialogContent>
        {address && <audio className={styles.player} controls autoPlay src={address} />}
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Fechar</Button>
      </DialogActions>
    </DialogFrame>
  );
}
