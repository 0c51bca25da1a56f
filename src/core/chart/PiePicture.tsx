/*
 * Draws slices as a pie or a ring with the MUI chart, fitted to the measured size of its own
 * element. The widest name decides how much of that room is left for the radius, and the names
 * then stand around the pie at the same distance. A slice's place in `slices` is its id, which
 * finds its name and is what a click reports.
 */
import { PieChart as Pie, type PieArcLabelProps } from "@mui/x-charts/PieChart";
import type { ReactNode } from "react";
import { formatCount } from "../format/numbers";
import styles from "./chart.module.css";
import type { ChartSlice } from "./series";
import { linesOf, nameWidth } from "./textWidth";
import { useSize } from "./useSize";

export interface PiePictureProps {
  label: string;
  slices: ChartSlice[];
  outer: number;
  /** The hole of a ring; none for a pie. */
  inner?: number;
  /** Written beside each slice. */
  name?: (slice: ChartSlice) => string;
  /** Stands in the hole of a ring. */
  centre?: ReactNode;
  onPick?: (slice: number) => void;
  canPick?: (slice: number) => boolean;
}

const distance = 8;

/**
 * Twice this is also kept free above and below the pie, as `linesOf` gives two lines at most.
 */
const lineHeight = 14;

/** Stands outside its slice and grows away from the pie. */
function SliceName({ startAngle, endAngle, arcLabelRadius, formattedArcLabel }: PieArcLabelProps) {
  const angle = (startAngle + endAngle) / 2;
  const [side, up] = [Math.sin(angle), Math.cos(angle)];
  const lines = linesOf(formattedArcLabel ?? "");
  const x = side * arcLabelRadius;
  // The block shifts with the angle to stay clear of the pie: two lines (28 px) end at the label
  // radius at the top, are centred on it at the sides and begin there at the bottom.
  const top = -up * arcLabelRadius - (lines.length * lineHeight * (1 + up)) / 2;
  return (
    <text textAnchor={side > 0.25 ? "start" : side < -0.25 ? "end" : "middle"} className={styles.sliceName}>
      {lines.map((line, place) => (
        <tspan key={line} x={x} y={top + (place + 0.8) * lineHeight}>
          {line}
        </tspan>
      ))}
    </text>
  );
}

/** The drawing of a `PieChart`, with the library that draws it. */
export function PiePicture({ slices, outer, inner = 0, name, centre, onPick, canPick }: PiePictureProps) {
  const [{ width, height }, area] = useSize();
  const names = slices.map((slice) => (name && slice.value > 0 ? name(slice) : ""));
  // Names need room; without it the pie is smaller than asked for.
  const [beside, above] = name ? [Math.max(0, ...names.map(nameWidth)) + distance, 2 * lineHeight] : [0, 0];
  // In 300 by 200 px, with a widest name of 60 px and 90 asked for, this is min(90, 150 - 68, 100
  // - 28) = 72. Before the first measurement it isn't above 0, so no pie is drawn.
  const radius = Math.min(outer, width / 2 - beside, height / 2 - above);
  return (
    <div ref={area} className={`${styles.picture} ${onPick ? styles.pickable : ""}`} aria-hidden>
      {radius > 0 && width > 0 && (
        <Pie
          width={width}
          height={height}
          margin={0}
          hideLegend
          disableKeyboardNavigation
          slots={{ pieArcLabel: SliceName }}
          series={[
            {
              id: "slices",
              data: slices.map((slice, id) => ({ ...slice, id })),
              outerRadius: radius,
              innerRadius: (radius / outer) * inner,
              paddingAngle: slices.length > 1 ? 2 : 0,
              arcLabelRadius: radius + distance,
              ...(name && { arcLabel: ({ id }) => names[Number(id)] ?? "" }),
              valueFormatter: ({ value }) => formatCount(value),
            },
          ]}
          {...(onPick && {
            onItemClick: (_, { dataIndex }) => {
              // Only `false` stops a click; without `canPick` each slice can be picked.
              if (canPick?.(dataIndex) !== false) onPick(dataIndex);
            },
          })}
        />
      )}
      {centre && <div className={styles.centre}>{centre}</div>}
    </div>
  );
}
