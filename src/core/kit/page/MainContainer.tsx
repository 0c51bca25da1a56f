import type { ReactNode } from "react";
import styles from "./pageFrame.module.css";

interface Props {
  children: ReactNode;
  /** Nothing on the page takes the focus, so the page does: the arrow keys scroll it. */
  readOnly?: boolean;
}

/**
 * The frame of a page, for either header (`MainHeader` or `PageHeader`). A table in it takes the room that is
 * left and scrolls by itself; only when nothing can shrink any more does the page itself scroll.
 */
export function MainContainer({ children, readOnly }: Props) {
  return (
    <div className={styles.container} {...(readOnly && { tabIndex: 0 })}>
      {children}
    </div>
  );
}
