/*
 * Draws an icon on the strong colour of its tone, hidden from screen readers; an unknown or
 * missing tone counts as neutral.
 */
import type { ReactNode } from "react";
import styles from "./pageKit.module.css";
import { type Tone, toneColors } from "./toneColors";

interface Props {
  icon?: ReactNode;
  tone?: Tone | (string & {}) | null;
}

export function MetricIcon({ icon, tone }: Props) {
  return (
    <span className={styles.metricIcon} style={{ background: toneColors(tone).main }} aria-hidden>
      {icon}
    </span>
  );
}
