import type { ReactNode } from "react";
import styles from "./pageFrame.module.css";

export function Title({ children }: { children: ReactNode }) {
  return <h1 className={styles.title}>{children}</h1>;
}
