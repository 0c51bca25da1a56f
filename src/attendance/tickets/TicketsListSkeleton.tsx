/*
 * Draws three placeholder rows, each a circle beside two text lines with a divider below. It takes
 * no props, and the whole block is hidden from screen readers.
 */
import Divider from "@mui/material/Divider";
import Skeleton from "@mui/material/Skeleton";
import styles from "./TicketsListSkeleton.module.css";

/**
 * Pixel widths of the upper and the lower text line.
 */
const rows = [
  [60, 90],
  [70, 120],
  [60, 90],
];

export function TicketsListSkeleton() {
  return (
    <div aria-hidden>
      {rows.map(([name, message], row) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rows never change
        <div key={row}>
          <div className={styles.row}>
            <Skeleton variant="circular" width={40} height={40} />
            <div>
              <Skeleton height={20} width={name} />
              <Skeleton height={20} width={message} />
            </div>
          </div>
          <Divider variant="inset" />
        </div>
      ))}
    </div>
  );
}
