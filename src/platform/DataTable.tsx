import Table from "@mui/material/Table";
import TableBody from "@mui/material/TableBody";
import TableCell from "@mui/material/TableCell";
import TableHead from "@mui/material/TableHead";
import TableRow from "@mui/material/TableRow";
import type { ReactNode } from "react";
import { formerRows } from "../core/kit/show/formerRows";
import { RowBoundary } from "../core/kit/show/RowBoundary";
import styles from "./platform.module.css";

interface Column<T> {
  label: string;
  cell: (record: T) => ReactNode;
  align?: "left" | "right";
  /** What can be done with a record stays in sight while the other columns scroll sideways. */
  actions?: boolean;
  /** Explains the heading under the pointer. */
  hint?: string;
}

interface Props<T> {
  label: string;
  records: T[];
  columns: Column<T>[];
  keyOf: (record: T) => string | number;
  /** Stands in the place of the rows. */
  empty?: string;
  /** The records answer former filters: they may be read, but not used. */
  former?: boolean;
  isFaint?: (record: T) => boolean;
  /** Said across all cells behind the first, where a record has nothing for them. */
  instead?: (record: T) => string | false;
}

/** A short table that stands whole on its page, among others. It scrolls sideways where it is too wide. */
export function DataTable<T>({ label, records, columns, keyOf, empty, former, isFaint, instead }: Props<T>) {
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it
    <div className={styles.table} tabIndex={0} role="region" aria-label={label}>
      <Table size="small" aria-label={label}>
        <TableHead>
          <TableRow>
            {columns.map((column) => (
              <TableCell
                key={column.label}
                align={column.align ?? "left"}
                title={column.hint}
                className={column.actions ? styles.actions : undefined}
              >
                {column.label}
              </TableCell>
            ))}
          </TableRow>
        </TableHead>
        <TableBody {...formerRows(former)}>
          {records.length === 0 && empty && (
            <TableRow>
              <TableCell colSpan={columns.length}>{empty}</TableCell>
            </TableRow>
          )}
          {records.map((record) => (
            <RowBoundary
              key={keyOf(record)}
              record={record}
              frame={(text) => (
                <tr>
                  <td colSpan={columns.length}>{text}</td>
                </tr>
              )}
            >
              {() => (
                <TableRow hover style={isFaint?.(record) ? { opacity: 0.55 } : undefined}>
                  {(instead?.(record) ? columns.slice(0, 1) : columns).map((column) => (
                    <TableCell
                      key={column.label}
                      align={column.align ?? "left"}
                      className={column.actions ? styles.actions : undefined}
                    >
                      {column.cell(record)}
                    </TableCell>
                  ))}
                  {instead?.(record) && <TableCell colSpan={columns.length - 1}>{instead(record)}</TableCell>}
                </TableRow>
              )}
            </RowBoundary>
          ))}
        </TableBody>
      </Table>
    </div>
  );
}
