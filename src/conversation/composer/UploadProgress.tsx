import LinearProgress from "@mui/material/LinearProgress";
import styles from "./UploadProgress.module.css";

export function UploadProgress({ progress }: { progress: number }) {
  return (
    <div className={styles.progress}>
      <LinearProgress variant="determinate" value={progress} aria-label="Envio do arquivo" />
      <span>{Math.round(progress)}%</span>
    </div>
  );
}
