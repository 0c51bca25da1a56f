import type { ReactNode } from "react";
import styles from "./pageFrame.module.css";

/** The body of a list or administration page. It never scrolls itself: the page's own list or form does. */
export function MainContainer({ children }: { children: ReactNode }) {
  return (
    <div className={styles.container}>
      <div className={styles.wrapper}>{children}</div>
    </div>
  );
}
