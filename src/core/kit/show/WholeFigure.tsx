import type { CSSProperties } from "react";
import styles from "./WholeFigure.module.css";

/** How many digits are as wide as a text; dots, commas and blanks are half as wide. */
const widthInDigits = (text: string) => text.length - (text.match(/[.,\s]/g)?.length ?? 0) / 2;

/** How wide the widest figure among some words is; words without digits may be cut off. */
const widestFigure = (text: string) =>
  Math.max(
    1,
    ...text
      .split(" ")
      .filter((word) => /\d/.test(word))
      .map(widthInDigits),
  );

interface Props {
  /** Words around a figure, which may take several lines. */
  wraps?: boolean;
  children: string | number;
}

/** A figure on a card, as large as its surroundings say; one that is too long for the card is smaller, never cut. */
export function WholeFigure({ wraps = false, children }: Props) {
  // Before it gets too small to be read, a long amount stands below its "R$".
  const text = wraps ? String(children).replace(/\u00a0(?=[\d.,]{12})/g, " ") : String(children);
  const digits = wraps ? widestFigure(text) : widthInDigits(text);
  return (
    <span className={styles.room}>
      <span className={styles.figure} data-wraps={wraps} style={{ "--digits": digits } as CSSProperties}>
        {text}
      </span>
    </span>
  );
}
