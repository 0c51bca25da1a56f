/*
 * Draws initials in a square, 40 pixels wide unless told otherwise, and hides it from screen
 * readers, so callers must give the name in text.
 */
import type { ReactNode } from "react";
import styles from "./RareAvatar.module.css";

interface Props {
  initials: string;
  size?: number;
  /** A sign on the picture's edge. */
  children?: ReactNode;
}

export function RareAvatar({ initials, size = 40, children }: Props) {
  return (
    <span className={styles.avatar} style={{ width: size, height: size }} aria-hidden>
      {initials}
      {children}
    </span>
  );
}
