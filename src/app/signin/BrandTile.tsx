/*
 * Renders the brand as a lettered tile, hidden from screen readers, beside its name.
 */
import styles from "./brand.module.css";

export function BrandTile() {
  return (
    <div className={styles.brand}>
      <span className={styles.tile} aria-hidden>
        TX
      </span>
      <span className={styles.name}>VeloraRare</span>
    </div>
  );
}
