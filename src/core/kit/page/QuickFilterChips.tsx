/*
 * Draws a row of toggle buttons and marks the one whose key equals the given value. It keeps no
 * state of its own: a press hands the key to the caller, and the mark moves only when a new value
 * comes back.
 */
import type { ReactNode } from "react";
import styles from "../show/pageKit.module.css";

interface Props<Key extends string> {
  /** The empty key stands for all items. */
  items: readonly { key: Key; label: string; count?: number | null }[];
  value: Key;
  onChange: (key: Key) => void;
  right?: ReactNode;
  /** Names the group for those who can't see it. */
  label?: string;
}

export function QuickFilterChips<Key extends string>({
  items,
  value,
  onChange,
  right,
  label: name = "Filtros rápidos",
}: Props<Key>) {
  return (
    <div className={styles.chips} role="group" aria-label={name}>
      {items.map(({ key, label, count }) => {
        // A value that no item has leaves all chips unpressed. Pressing the active chip still
        // reports its key.
        const active = key === value;
        return (
          <button
            key={key}
            type="button"
            className={`${styles.chip} ${active ? styles.chipActive : ""}`}
            aria-pressed={active}
            onClick={() => onChange(key)}
          >
            {label}
            {typeof count === "number" && (
              <span className={`${styles.chipCount} ${active ? styles.chipCountActive : ""}`}>{count}</span>
            )}
          </button>
        );
      })}
      {right && <div style={{ marginLeft: "auto" }}>{right}</div>}
    </div>
  );
}
