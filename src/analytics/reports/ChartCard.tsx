/*
 * Draws one chart of a report in a card, with its title, its total where there is one, and a
 * notice in place of the drawing when there are no figures. The chart's type decides between parts
 * of a whole and a drawing over axes. Both report a pressed place as a point and a series key, and
 * the card turns that into the request for the records behind it.
 */
import InboxOutlined from "@mui/icons-material/InboxOutlined";
import { useId } from "react";
import { AxisChart } from "../../core/chart/AxisChart";
import { ChartRows } from "../../core/chart/ChartRows";
import { PieChart } from "../../core/chart/PieChart";
import { figureOf, formatCount } from "../../core/format/numbers";
import { workspacePalette } from "../../core/kit/show/workspacePalette";
import type { DrillSpec, ReportChart, ReportPoint } from "./report";
import { chartUnitWord, hasFigures, pointValue } from "./reportChart";
import { seriesColor } from "./reportLook";
import { formatReportValue } from "./reportValue";
import styles from "./widgets.module.css";

interface Props {
  chart: ReportChart;
  onDrill: (drill: DrillSpec) => void;
}

/**
 * Either may be undefined, because the drawings look them up by place and a chart may lack them;
 * the card checks before it drills.
 */
type Pick = (point: ReportPoint | undefined, series: string | undefined) => void;

/** The points as parts of a whole, by the first series. */
function Shares({ chart, onPick }: { chart: ReportChart; onPick: Pick }) {
  const { type, title, series, points } = chart;
  const [main] = series;
  const isList = type === "list";
  // A slice needs a value above zero, while a list also shows its empty rows. Values of 5, 0 and 3
  // give three rows but only two slices.
  const shown = isList ? points : points.filter((point) => pointValue(point, main) > 0);
  const slices = shown.map((point, place) => ({
    label: point.label,
    value: pointValue(point, main),
    color: seriesColor(place),
  }));
  // Places count within what is shown and not within all points: after 5, 0 and 3 lose the zero,
  // place 1 is the third point. Looking it up in points would open the wrong records.
  const picking = {
    onPick: (place: number) => onPick(shown[place], main?.key),
    canPick: (place: number) => !!shown[place]?.drillable,
  };
  if (isList) return <ChartRows track rows={slices} {...picking} />;
  // The total in the middle of a donut, added up from the slices drawn and not taken from the
  // chart's own total.
  const sum = slices.reduce((total, { value }) => total + value, 0);
  const centre = (
    <>
      <strong>{formatCount(sum)}</strong>
      {chartUnitWord(chart)}
    </>
  );
  return (
    <PieChart
      label={title}
      height={150}
      outer={72}
      slices={slices}
      {...(type === "donut" && { inner: 50, centre })}
      {...picking}
    />
  );
}

/** Bars and lines over the points, one for each series. */
function Axes({ chart, onPick }: { chart: ReportChart; onPick: Pick }) {
  const { type, title, series, points } = chart;
  // With "barLine" the last series is the line over the bars: of three series, places 0 and 1 are
  // bars and 2 is the line, in the warning colour to stand out.
  const isOver = (place: number) => type === "barLine" && place === series.length - 1;
  return (
    <AxisChart
      label={title}
      height={260}
      points={points.map(({ label }) => label)}
      series={series.map((one, place) => ({
        label: one.label,
        color: isOver(place) ? workspacePalette().warn : seriesColor(place),
        values: points.map((point) => pointValue(point, one)),
        as: type === "line" || isOver(place) ? "line" : "bar",
      }))}
      onPick={(point, place) => onPick(points[point], series[place]?.key)}
      canPick={(point) => !!points[point]?.drillable}
    />
  );
}

export function ChartCard({ chart, onDrill }: Props) {
  const { key, title, type, groupBy, total } = chart;
  const heading = useId();
  // Types other than these three go to the axes, where those that are neither "line" nor "barLine"
  // are drawn as bars.
  const Drawing = ["list", "donut", "pie"].includes(type) ? Shares : Axes;
  const pick: Pick = (point, series) => {
    // The drawings already ask canPick, but only this check makes sure that point and series exist
    // before they are used.
    if (!point?.drillable || !series) return;
    // The value identifies the group for the query, while the label is for people: "Canais" and
    // the point "Chat" give "Canais: Chat".
    onDrill({ chart: key, series, groupBy, groupValue: point.value, label: `${title}: ${point.label}` });
  };
  return (
    <section className={styles.card} aria-labelledby={heading}>
      <h3 id={heading}>
        {title}
        {figureOf(total) !== undefined && (
          <small>
            {" · "}
            {formatReportValue(total, "int")} {chartUnitWord(chart)}
          </small>
        )}
      </h3>
      {hasFigures(chart) ? (
        <Drawing chart={chart} onPick={pick} />
      ) : (
        <p className={styles.nothing}>
          <InboxOutlined />
          Sem registros neste recorte. Ajuste o período ou os filtros.
        </p>
      )}
    </section>
  );
}
