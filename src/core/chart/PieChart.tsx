import Skeleton from "@mui/material/Skeleton";
import type { ReactNode } from "react";
import { lazyPanel } from "../kit/show/lazyPanel";
import { ChartRows } from "./ChartRows";
import styles from "./chart.module.css";
import type { PiePictureProps } from "./PiePicture";
import { nameWidth } from "./textWidth";

const Picture = lazyPanel<PiePictureProps>(
  () => import("./PiePicture").then(({ PiePicture }) => PiePicture),
  <Skeleton variant="circular" width={150} height={150} sx={{ m: "auto" }} />,
);

interface Props extends PiePictureProps {
  height: number;
  /** Says the same in words beside the drawing; rows with each slice's value and share by default. */
  legend?: ReactNode;
}

/** A pie or a ring. The drawing is fetched after the page that shows it. */
export function PieChart({ legend, height, ...pie }: Props) {
  const { label, slices, outer, name, onPick, canPick } = pie;
  const beside = name ? Math.max(0, ...slices.map((slice) => nameWidth(name(slice)))) : 0;
  return (
    <figure className={`${styles.chart} ${styles.pie}`} aria-label={label}>
      <div
        className={styles.pieArea}
        // Only names beside the slices use more room than the pie itself; the rest is the legend's.
        style={
          name ? { height, flexBasis: 1.3 * outer + 2 * beside } : { height, flex: `0 1 ${2 * outer}px` }
        }
      >
        <Picture {...pie} />
      </div>
      <div className={styles.pieLegend}>
        {legend ?? <ChartRows rows={slices} {...(onPick && { onPick })} {...(canPick && { canPick })} />}
      </div>
    </figure>
  );
}
