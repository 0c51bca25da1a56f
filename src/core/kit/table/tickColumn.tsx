import type { Ticks } from "../../data/useTicks";
import type { AdminColumn } from "./AdminTable";
import styles from "./AdminTable.module.css";

/** The column in which rows are ticked; `name` tells which record a box is for. */
export const tickColumn = <T,>(ticks: Ticks<T>, name: (record: T) => string): AdminColumn<T> => ({
  key: "tick",
  label: "Escolha",
  unseen: true,
  tight: true,
  cell: (record) => (
    // The browser's own box: thousands of rows come into view while somebody scrolls.
    <input
      type="checkbox"
      className={styles.tick}
      aria-label={`Selecionar ${name(record)}`}
      checked={ticks.has(record)}
      onChange={() => ticks.toggle(record)}
    />
  ),
});
