import type { ReactNode } from "react";
import styles from "./SkipButton.module.css";

interface Props {
  onClick: () => void;
  children: ReactNode;
}

/** The first thing that the keyboard reaches, and seen by nobody else: it leads on to what a screen is for. */
export function SkipButton({ onClick, children }: Props) {
  return (
    <button type="button" className={styles.skip} onClick={onClick}>
      {children}
    </button>
  );
}
