import { formatCount } from "../format/numbers";
import styles from "./chart.module.css";
import { type ChartSlice, formatShare } from "./series";
import { Track } from "./Track";

interface Props {
  rows: ChartSlice[];
  /** Draws how much each is of the largest. */
  track?: boolean;
  onPick?: (row: number) => void;
  canPick?: (row: number) => boolean;
}

/** Figures as a list: a chart of its own with a track, or the legend beside a pie. */
export function ChartRows({ rows, track = false, onPick, canPick }: Props) {
  const sum = rows.reduce((total, { value }) => total + value, 0);
  const largest = Math.max(1, ...rows.map(({ value }) => value));
  // All figures take the room of the widest, so that the tracks stand in line.
  const minWidth = `${Math.max(...rows.map(({ value }) => formatCount(value).length))}ch`;
  return (
    <ul className={styles.rows}>
      {rows.map(({ label, color, value }, row) => {
        const content = (
          <>
            <span className={styles.dot} style={{ background: color }} />
            <span className={styles.rowLabel}>{label}</span>
            {track && <Track percent={(value / largest) * 100} color={color} />}
            <strong style={{ minWidth }}>{formatCount(value)}</strong>
            <span className={styles.share}>{formatShare(value, sum)}</span>
          </>
        );
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: a row is known by its place; names may repeat
          <li key={row}>
            {onPick ? (
              <button
                type="button"
                className={styles.row}
                disabled={canPick?.(row) === false}
                aria-label={`${label}: ${value} — ver registros`}
                onClick={() => onPick(row)}
              >
                {content}
              </button>
            ) : (
              <div className={styles.row}>{content}</div>
            )}
          </li>
        );
      })}
    </ul>
  );
}
