import type { ReactNode } from "react";
import styles from "./pageFrame.module.css";

/**
 * The frame of a page, for either header (`MainHeader` or `PageHeader`). A table in it takes the room that is
 * left and scrolls by itself; only when nothing can shrink any more does the page itself scroll.
 */
export function MainContainer({ children }: { children: ReactNode }) {
  return <div className={styles.container}>{children}</div>;
}
