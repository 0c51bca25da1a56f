import type { ReactNode } from "react";
import styles from "./pageFrame.module.css";

/** Holds a page's search field and buttons at the right end of its header. */
export function MainHeaderButtonsWrapper({ children }: { children: ReactNode }) {
  return <div className={styles.buttons}>{children}</div>;
}
