import type { ReactNode } from "react";
import styles from "./pageFrame.module.css";

export function MainHeader({ children }: { children: ReactNode }) {
  return <div className={styles.header}>{children}</div>;
}
