/*
 * Draws label and value pairs as a FactList, with values turned into text by String; callers put
 * in their own placeholder first, or a missing value would read "undefined".
 */
import { FactList } from "../../core/kit/show/FactList";
import styles from "./CustomerPanel.module.css";

interface Props {
  /** Labels with their values. */
  items: (readonly [label: string, value: unknown])[];
  tiles?: boolean;
}

export function Facts({ items, tiles = false }: Props) {
  return (
    <FactList
      className={tiles ? styles.tiles : styles.facts}
      facts={items.map(([label, value]) => [label, String(value)])}
    />
  );
}
