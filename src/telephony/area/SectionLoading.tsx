/*
 * A spinner with an accessible name, shown while a section's content is awaited.
 */
import CircularProgress from "@mui/material/CircularProgress";
import styles from "./telephonyArea.module.css";

export function SectionLoading() {
  return (
    <div className={styles.loading}>
      <CircularProgress aria-label="Carregando" />
    </div>
  );
}
