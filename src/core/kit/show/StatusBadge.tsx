/*
 * Draws a short text in a tone's colours: the strong one, mixed with the text colour, for the
 * letters and the soft one for the ground.
 */
import type { ReactNode } from "react";
import styles from "./pageKit.module.css";
import { type Tone, toneColors } from "./toneColors";

interface Props {
  /**
   * Null bypasses the default, but `toneColors` makes it neutral too.
   */
  tone?: Tone | (string & {}) | null;
  children?: ReactNode;
  title?: string;
}

export function StatusBadge({ tone = "neutral", children, title }: Props) {
  const { main, soft } = toneColors(tone);
  return (
    <span
      className={styles.badge}
      style={{ color: `color-mix(in srgb, ${main} 70%, var(--text))`, background: soft }}
      title={title}
    >
      {children}
    </span>
  );
}
