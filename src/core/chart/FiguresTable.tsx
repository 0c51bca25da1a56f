import styles from "./chart.module.css";
import { type ChartSeries, writtenValue } from "./series";

interface Props {
  label: string;
  points: string[];
  series: ChartSeries[];
  onPick?: (point: number, series: number) => void;
  canPick?: (point: number) => boolean;
}

/** What a chart draws, to be read; a figure does what a click on its bar or dot does. */
export function FiguresTable({ label, points, series, onPick, canPick }: Props) {
  return (
    <table className={styles.figures} aria-label={label}>
      <thead>
        <tr>
          <td />
          {series.map((one) => (
            <th key={one.label} scope="col">
              {one.label}
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {points.map((point, row) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a point is known by its place; names may repeat
          <tr key={row}>
            <th scope="row">{point}</th>
            {series.map((one, column) => {
              const value = writtenValue(one, row);
              const pickable = onPick && canPick?.(row) !== false;
              return (
                <td key={one.label}>
                  {pickable ? (
                    <button
                      type="button"
                      aria-label={`${point}, ${one.label}: ${value} — ver registros`}
                      onClick={() => onPick(row, column)}
                    >
                      {value}
                    </button>
                  ) : (
                    value
                  )}
                </td>
              );
            })}
          </tr>
        ))}
      </tbody>
    </table>
  );
}
