import { type CardStatus, cardStatusStyles, pillToneColors } from "./cardStatus";
import styles from "./StatusPill.module.css";

/** How a channel stands, in a word. */
export function StatusPill({ status }: { status: CardStatus }) {
  const { label, tone } = cardStatusStyles[status] ?? cardStatusStyles.offline;
  const [color, ground] = pillToneColors[tone];
  return (
    <span
      role="status"
      className={styles.pill}
      // The tone itself is too pale to be read on its ground.
      style={{ color: `color-mix(in srgb, ${color} 70%, var(--text))`, background: ground }}
    >
      {status === "error" ? (
        <span aria-hidden>⚠</span>
      ) : (
        <span aria-hidden className={styles.dot} style={{ background: color }} />
      )}
      {label}
    </span>
  );
}
