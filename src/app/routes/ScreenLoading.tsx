import styles from "./ScreenLoading.module.css";

/** Says that a screen is on its way, but only when that takes long enough to wonder. */
export function ScreenLoading() {
  return (
    <div className={styles.area} role="status" aria-label="Carregando">
      <span className={styles.ring} />
    </div>
  );
}
