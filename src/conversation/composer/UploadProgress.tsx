/*
 * Shows a percentage from 0 to 100 as a bar and as a rounded number, so 41.6 reads 42%.
 */
import styles from "./UploadProgress.module.css";

export function UploadProgress({ progress }: { progress: number }) {
  return (
    <div className={styles.progress}>
      <progress max={100} value={progress} aria-label="Envio do arquivo" />
      <span>{Math.round(progress)}%</span>
    </div>
  );
}
