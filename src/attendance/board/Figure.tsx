/*
 * Shows a label, a value and a hint, whose title keeps the full text readable on hover.
 */
import type { ReactNode } from "react";
import styles from "./Figure.module.css";

interface Props {
  label: string;
  value: ReactNode;
  hint: string;
}

/** One number with what it counts. */
export function Figure({ label, value, hint }: Props) {
  // Only null and undefined become the dash; 0 stays 0.
  return (
    <div className={styles.figure}>
      <span className={styles.label}>{label}</span>
      <strong className={styles.value}>{value ?? "—"}</strong>
      <span className={styles.hint} title={hint}>
        {hint}
      </span>
    </div>
  );
}
