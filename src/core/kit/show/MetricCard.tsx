/*
 * Draws one figure with its icon, label and hint, as a button if it can be pressed. Strings and
 * numbers go through `WholeFigure`, which shrinks what is too long; other nodes are drawn as they
 * come, and a missing value becomes a dash.
 */
import Skeleton from "@mui/material/Skeleton";
import type { ReactNode } from "react";
import { MetricIcon } from "./MetricIcon";
import styles from "./pageKit.module.css";
import type { Tone } from "./toneColors";
import { WholeFigure } from "./WholeFigure";

interface Props {
  icon?: ReactNode;
  tone?: Tone | (string & {});
  label: string;
  /** Without one the figure is not known. */
  value?: ReactNode;
  hint?: ReactNode;
  /**
   * Grey bar in the value's place only: icon, label and hint stay.
   */
  loading?: boolean;
  onClick?: () => void;
}

/** Whatever the card has to cut off can be read whole under the pointer. */
function hoverText({ label, value, hint }: Pick<Props, "label" | "value" | "hint">): string {
  // Numbers become strings first so that the filter keeps them, 0 included; elements drop out, as
  // a title holds plain text. Label "Filas" with value 0 and no hint gives "Filas · 0".
  return [label, typeof value === "number" ? String(value) : value, hint]
    .filter((part) => typeof part === "string" && part !== "")
    .join(" · ");
}

export function MetricCard({ icon, tone = "primary", label, value, hint, loading, onClick }: Props) {
  // A real button can be reached and pressed by keyboard. Its type is set below because a button
  // within a form would submit it by default.
  const Card = onClick ? "button" : "div";
  return (
    <Card
      {...(onClick && { type: "button", onClick })}
      className={`${styles.surface} ${styles.metric}`}
      title={hoverText({ label, value, hint })}
    >
      <MetricIcon icon={icon} tone={tone} />
      <span className={styles.metricText}>
        <span className={styles.metricLabel}>{label}</span>
        {loading ? (
          <Skeleton component="span" variant="rounded" width={70} height={26} sx={{ display: "block" }} />
        ) : (
          <span className={styles.metricValue}>
            {typeof value === "string" || typeof value === "number" ? (
              <WholeFigure>{value}</WholeFigure>
            ) : (
              (value ?? "—")
            )}
          </span>
        )}
        {hint && (
          <span className={styles.metricHint}>
            {typeof hint === "string" ? <WholeFigure wraps>{hint}</WholeFigure> : hint}
          </span>
        )}
      </span>
    </Card>
  );
}
