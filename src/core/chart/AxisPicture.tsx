import { BarPlot } from "@mui/x-charts/BarChart";
import { ChartsAxisHighlight } from "@mui/x-charts/ChartsAxisHighlight";
import { ChartsDataProvider } from "@mui/x-charts/ChartsDataProvider";
import { ChartsGrid } from "@mui/x-charts/ChartsGrid";
import { ChartsSurface } from "@mui/x-charts/ChartsSurface";
import { ChartsTooltip } from "@mui/x-charts/ChartsTooltip";
import { ChartsXAxis } from "@mui/x-charts/ChartsXAxis";
import { ChartsYAxis } from "@mui/x-charts/ChartsYAxis";
import { useXScale } from "@mui/x-charts/hooks";
import { AreaPlot, LinePlot, type MarkElementProps, MarkPlot } from "@mui/x-charts/LineChart";
import { createContext, useContext } from "react";
import { figureOf, formatCount } from "../format/numbers";
import styles from "./chart.module.css";
import { type ChartSeries, writtenValue } from "./series";
import { needSlant, shownLabels, slant } from "./shownLabels";
import { textWidth } from "./textWidth";
import { useSize } from "./useSize";

export interface AxisPictureProps {
  label: string;
  /** What stands along the horizontal axis. */
  points: string[];
  series: ChartSeries[];
  /** The ends of the vertical axis, where they are known before the values. */
  range?: [from: number, to: number];
  /** Leaves the names of the points to the tooltip and the table. */
  hidePoints?: boolean;
  /** Names every point while they are few, slanted where the names don't fit beside each other. */
  nameAll?: boolean;
  onPick?: (point: number, series: number) => void;
  canPick?: (point: number) => boolean;
}

const widestBar = 44;

const isBar = ({ as = "bar" }: ChartSeries) => as === "bar";

const Drawn = createContext<ChartSeries[]>([]);

/**
 * A line's dot, shown at least under the pointer. Only what can be seen takes a click from the bars behind it, and only
 * where they are wide enough to be hit beside it.
 */
function Dot({ seriesId, dataIndex, x, y, color, isHighlighted, onClick }: MarkElementProps) {
  const drawn = useContext(Drawn);
  const room = useXScale<"band">("points").bandwidth();
  const { dots, values = [] } = drawn[Number(seriesId)] ?? {};
  if (!dots && !isHighlighted) return null;
  const bars = drawn.filter(isBar).length;
  const size = isHighlighted && !bars ? 6 : 4;
  const leads = isHighlighted && onClick && values[dataIndex] && room > bars * size * 4;
  return (
    <circle cx={x} cy={y} r={size} fill={color} {...(leads ? { onClick } : { pointerEvents: "none" })} />
  );
}

/** The drawing of an `AxisChart`, with the library that draws it. */
export function AxisPicture({
  points,
  series,
  range,
  hidePoints,
  nameAll,
  onPick,
  canPick,
}: AxisPictureProps) {
  const [{ width, height }, area] = useSize();
  const bars = series.filter(isBar).length;
  const own = series.some(({ ownAxis }) => ownAxis);
  const step = width / Math.max(1, points.length);
  const room = width - (own ? 90 : 45);
  const slanted = nameAll && needSlant(points, room);
  const named = slanted ? points.map(() => true) : shownLabels(points, room);
  const pick = (_: unknown, { seriesId, dataIndex }: { seriesId: string | number; dataIndex?: number }) => {
    if (dataIndex !== undefined && canPick?.(dataIndex) !== false) onPick?.(dataIndex, Number(seriesId));
  };
  const vertical = {
    width: "auto" as const,
    disableLine: true,
    disableTicks: true,
    tickMinStep: 1,
    valueFormatter: formatCount,
  };
  const [min, max] = range ?? [0, undefined];
  /** With nothing but zeros there is no height, and a line of them would stand in the middle. */
  const highest = (ofOwn: boolean) =>
    series.some(({ ownAxis = false, values }) => ownAxis === ofOwn && values.some(Boolean)) ? undefined : 1;

  return (
    <div ref={area} className={`${styles.picture} ${onPick ? styles.pickable : ""}`} aria-hidden>
      {width > 0 && (
        <ChartsDataProvider
          width={width}
          height={height}
          margin={{
            top: 10,
            // The last name stands under its point, and among many points reaches out beyond it.
            right: own ? 0 : Math.max(12, (textWidth(points.at(-1)) - step) / 2),
            bottom: 0,
            left: slanted ? slant.left(points, room) : 0,
          }}
          disableKeyboardNavigation
          series={series.map((one, index) => {
            const common = {
              id: String(index),
              label: one.label,
              color: one.color,
              data: points.map((_, point) => figureOf(one.values[point]) ?? null),
              valueFormatter: (_: number | null, { dataIndex }: { dataIndex: number }) =>
                writtenValue(one, dataIndex),
              yAxisId: one.ownAxis ? "own" : "common",
            };
            if (isBar(one)) return { ...common, type: "bar" as const };
            return {
              ...common,
              type: "line" as const,
              curve: "monotoneX" as const,
              area: one.as === "area",
              showMark: true,
            };
          })}
          xAxis={[
            {
              id: "points",
              scaleType: "band",
              // By place: two points may have the same name.
              data: points.map((_, point) => point),
              valueFormatter: (point: number) => points[point] ?? "",
              tickLabelInterval: (_: unknown, point: number) => named[point] ?? false,
              disableTicks: true,
              height: hidePoints ? 8 : slanted ? slant.height(points) : 24,
              ...(slanted && { tickLabelStyle: { angle: slant.angle } }),
              categoryGapRatio: Math.min(0.95, Math.max(0.25, 1 - (bars * (widestBar + 4)) / step)),
              barGapRatio: 0.1,
            },
          ]}
          yAxis={[
            { ...vertical, id: "common", min, max: max ?? highest(false) },
            ...(own
              ? [{ ...vertical, id: "own", min: 0, max: highest(true), position: "right" as const }]
              : []),
          ]}
        >
          <ChartsSurface>
            <ChartsGrid horizontal />
            <BarPlot borderRadius={6} {...(onPick && { onItemClick: pick })} />
            <AreaPlot />
            <LinePlot
              slotProps={{
                line: ({ seriesId }) => ({ strokeWidth: series[Number(seriesId)]?.width ?? 2 }),
              }}
            />
            <ChartsAxisHighlight x={bars ? "band" : "line"} />
            {!hidePoints && <ChartsXAxis axisId="points" />}
            <ChartsYAxis axisId="common" />
            {own && <ChartsYAxis axisId="own" />}
            <Drawn value={series}>
              <MarkPlot slots={{ mark: Dot }} {...(onPick && { onItemClick: pick })} />
            </Drawn>
          </ChartsSurface>
          <ChartsTooltip trigger="axis" />
        </ChartsDataProvider>
      )}
    </div>
  );
}
