/*
 * Renders the logo beside the written brand, which is hidden from screen readers because the
 * logo's title already carries the name.
 */
import { LogoMark } from "../../core/kit/show/LogoMark";
import styles from "./brand.module.css";

export function BrandRow() {
  return (
    <div className={styles.brand}>
      <LogoMark size={52} title="VeloraRare" className={styles.mark} />
      <span className={styles.word} aria-hidden>
        <span className={styles.first}>velora</span>
        <span className={styles.second}>Rare</span>
      </span>
    </div>
  );
}
