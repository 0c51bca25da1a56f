/*
 * Draws a generic table inside an area that scrolls and can take the keyboard focus. The columns
 * say how to turn a row into a cell, and each row is drawn inside its own boundary, which also
 * gets a way to frame a text as a table row.
 */
import type { ReactNode } from "react";
import { RowBoundary } from "../../../core/kit/show/RowBoundary";
import styles from "../dashboard.module.css";

interface Column<T> {
  /**
   * Also the key of the column's cells, so it must be unique within a table.
   */
  label: string;
  /**
   * Runs when `RowBoundary` calls the function passed as its child, not while the table itself
   * renders. Called straight from the table, a cell that throws would take the whole table down
   * with it.
   */
  cell: (row: T) => ReactNode;
  /** Figures stand at the right. */
  figure?: boolean;
}

interface Props<T> {
  label: string;
  /**
   * The ids serve as keys and must differ from one another.
   */
  rows: T[];
  /**
   * Their number also sets how wide a boundary's text spans, so it fills the row whatever the
   * table holds.
   */
  columns: Column<T>[];
}

/** A table that scrolls sideways where it doesn't fit. */
export function WideTable<T extends { id: number }>({ label, rows, columns }: Props<T>) {
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it
    <div className={styles.tableArea} tabIndex={0} role="region" aria-label={label}>
      <table>
        <thead>
          <tr>
            {columns.map((column) => (
              <th key={column.label} className={column.figure ? styles.figure : undefined}>
                {column.label}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {rows.map((row) => (
            <RowBoundary
              key={row.id}
              record={row}
              frame={(text) => (
                <tr>
                  <td colSpan={columns.length}>{text}</td>
                </tr>
              )}
            >
              {() => (
                <tr>
                  {columns.map((column) => (
                    <td key={column.label} className={column.figure ? styles.figure : undefined}>
                      {column.cell(row)}
                    </td>
                  ))}
                </tr>
              )}
            </RowBoundary>
          ))}
        </tbody>
      </table>
    </div>
  );
}
