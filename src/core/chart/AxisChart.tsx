/*
 * Shows series of figures over shared points in a frame of fixed height, either as a drawing or as
 * a table. One piece of state decides which of the two is mounted, and both get the same props, so
 * labels, values and picking agree between them. The legend and the notice belong to the drawing
 * and go away with it.
 */
import BarChartOutlined from "@mui/icons-material/BarChartOutlined";
import TableChartOutlined from "@mui/icons-material/TableChartOutlined";
import IconButton from "@mui/material/IconButton";
import Skeleton from "@mui/material/Skeleton";
import Tooltip from "@mui/material/Tooltip";
import { type ReactNode, useState } from "react";
import { lazyPanel } from "../kit/show/lazyPanel";
import type { AxisPictureProps } from "./AxisPicture";
import styles from "./chart.module.css";
import { FiguresTable } from "./FiguresTable";

interface Props extends AxisPictureProps {
  /**
   * Holds for the whole figure in pixels, with the legend and the toggle, so the drawing gets
   * less.
   */
  height: number;
  /** Says over the drawing that it has nothing to show. */
  notice?: ReactNode;
}

/**
 * Above, only a type is imported from this module, which leaves no trace at run time; importing a
 * value would load the drawing with the page. Made once outside the component, since a new one at
 * each render would be mounted afresh.
 */
const Picture = lazyPanel<AxisPictureProps>(
  () => import("./AxisPicture").then(({ AxisPicture }) => AxisPicture),
  <Skeleton variant="rounded" height="100%" />,
);

/**
 * Bars, lines and areas over the same points. The drawing is fetched after the page that shows it; the same
 * figures can be read as a table, at once.
 */
export function AxisChart({ height, notice, ...chart }: Props) {
  const [asTable, setAsTable] = useState(false);
  // Read from chart without being taken out of it, so the spread below still hands both on.
  const { label, series } = chart;
  // Names the view that a press leads to, not the one on the screen.
  const other = asTable ? "Ver como gráfico" : "Ver como tabela";
  return (
    <figure className={`${styles.chart} ${styles.axes}`} aria-label={label} style={{ height }}>
      <div className={styles.head}>
        {series.length > 1 && !asTable && (
          <ul className={styles.legend}>
            {series.map((one) => (
              <li key={one.label}>
                <span
                  className={one.as && one.as !== "bar" ? styles.line : styles.block}
                  style={{ background: one.color }}
                />
                {one.label}
              </li>
            ))}
          </ul>
        )}
        <Tooltip title={other}>
          <IconButton
            size="small"
            aria-label={`${other}: ${label}`}
            className={styles.toggle}
            onClick={() => setAsTable(!asTable)}
          >
            {asTable ? <BarChartOutlined fontSize="small" /> : <TableChartOutlined fontSize="small" />}
          </IconButton>
        </Tooltip>
      </div>
      <div className={styles.body}>
        {asTable ? <FiguresTable {...chart} /> : <Picture {...chart} />}
        {notice && !asTable && <div className={styles.notice}>{notice}</div>}
      </div>
    </figure>
  );
}
