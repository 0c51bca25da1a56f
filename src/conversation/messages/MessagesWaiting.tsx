import CircularProgress from "@mui/material/CircularProgress";
import styles from "./MessagesList.module.css";

/** Stands in the place of the messages until it is known whose they are. */
export function MessagesWaiting() {
  return (
    <div className={styles.list}>
      <div className={styles.loading}>
        <CircularProgress size={22} aria-label="Carregando mensagens" />
      </div>
    </div>
  );
}
