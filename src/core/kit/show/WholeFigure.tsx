import type { CSSProperties } from "react";
import styles from "./WholeFigure.module.css";

/** How many digits are as wide as a text; dots, commas and blanks are half as wide. */
const widthInDigits = (text: string) => text.length - (text.match(/[.,\s]/g)?.length ?? 0) / 2;

/** A figure on a card, as large as its surroundings say; one that is too long for the card is smaller, never cut. */
export const WholeFigure = ({ children }: { children: string | number }) => (
  <span className={styles.room}>
    <span className={styles.figure} style={{ "--digits": widthInDigits(String(children)) } as CSSProperties}>
      {children}
    </span>
  </span>
);
