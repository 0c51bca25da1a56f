/*
 * Sets the brand's mark beside its name and an optional caption, or shows the mark alone when
 * compact.
 */
import type { CSSProperties } from "react";
import styles from "./Logo.module.css";
import { LogoMark } from "./LogoMark";

interface Props {
  /**
   * The side of the mark in pixels. The name has just two sizes: 24 from 44 upwards, 20 below, so
   * the default of 40 gives 20.
   */
  size?: number;
  mono?: boolean;
  /** A line under the name. */
  descricao?: string;
  textColor?: string;
  /** The mark alone. */
  compact?: boolean;
  style?: CSSProperties;
}

export function Logo({ size = 40, mono = false, descricao, textColor, compact = false, style }: Props) {
  // A given `textColor` wins over `mono`; with neither, undefined leaves the colour to the
  // stylesheet.
  const color = textColor ?? (mono ? "currentColor" : undefined);
  return (
    <div className={styles.logo} style={style}>
      <LogoMark size={size} mono={mono} title="VeloraRare" style={{ flexShrink: 0 }} />
      {!compact && (
        <div className={styles.words} style={{ color }}>
          <div className={styles.name} style={{ fontSize: size >= 44 ? 24 : 20 }}>
            <span className={styles.first}>velora</span>
            <span className={styles.second}>Rare</span>
          </div>
          {descricao && <div className={styles.caption}>{descricao}</div>}
        </div>
      )}
    </div>
  );
}
