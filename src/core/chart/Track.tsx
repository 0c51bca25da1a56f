import styles from "./chart.module.css";

interface Props {
  /** How much of it is filled. */
  percent: number;
  color: string;
}

/** A bar within a row. The figure itself stands beside it. */
export function Track({ percent, color }: Props) {
  return (
    <span className={styles.track} aria-hidden>
      <span style={{ width: `${percent}%`, background: color }} />
    </span>
  );
}
