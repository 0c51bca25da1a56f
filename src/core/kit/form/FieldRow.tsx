import type { ReactNode } from "react";
import styles from "./FieldRow.module.css";

/** Puts fields side by side, and on a phone below each other. */
export function FieldRow({ children }: { children: ReactNode }) {
  return <div className={styles.row}>{children}</div>;
}
