import type { ReactNode } from "react";
import { formerRows } from "../show/formerRows";
import { RowBoundary } from "../show/RowBoundary";
import styles from "./ShortTable.module.css";

interface Column<T> {
  label: string;
  /** Explains the label to whoever points at it. */
  hint?: string;
  cell: (record: T) => ReactNode;
  /** Figures stand at the right. */
  figure?: boolean;
  /** What can be done with a record stays in sight while the other columns scroll sideways. */
  actions?: boolean;
}

interface Props<T> {
  label: string;
  /** Missing when they could not be read. */
  records: T[] | undefined;
  columns: Column<T>[];
  keyOf: (record: T) => string | number;
  /** These stand in the place of the rows. */
  empty?: string;
  failed?: string;
  /** The records answer former filters: they may be read, but not used. */
  former?: boolean;
  isFaint?: (record: T) => boolean;
  /** Said across all cells behind the first, where a record has nothing for them. */
  instead?: (record: T) => string | false;
  /** Said below a record, across all cells. */
  below?: (record: T) => ReactNode;
}

/** A short table that stands whole on its page, among others. It scrolls sideways where it is too wide. */
export function ShortTable<T>({ label, records, columns, keyOf, former, ...props }: Props<T>) {
  const { isFaint, instead, below } = props;
  const text = records ? props.empty : props.failed;
  const styleOf = ({ figure, actions }: Column<T>) =>
    (figure && styles.figure) || (actions && styles.actions) || undefined;
  const across = (content: ReactNode) => (
    <tr>
      <td colSpan={columns.length}>{content}</td>
    </tr>
  );
  const row = (record: T) => {
    const told = instead?.(record);
    const more = below?.(record);
    return (
      <>
        <tr className={isFaint?.(record) ? styles.faint : undefined}>
          {(told ? columns.slice(0, 1) : columns).map((column) => (
            <td key={column.label} className={styleOf(column)}>
              {column.cell(record)}
            </td>
          ))}
          {told && <td colSpan={columns.length - 1}>{told}</td>}
        </tr>
        {more && across(more)}
      </>
    );
  };
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it
    <div className={styles.area} tabIndex={0} role="region" aria-label={label}>
      <table aria-label={label}>
        <thead>
          <tr>
            {columns.map((column) => (
              <th key={column.label} scope="col" title={column.hint} className={styleOf(column)}>
                {column.label}
              </th>
            ))}
          </tr>
        </thead>
        <tbody {...formerRows(former)}>
          {!records?.length && text && across(text)}
          {records?.map((record) => (
            <RowBoundary key={keyOf(record)} record={record} frame={across}>
              {() => row(record)}
            </RowBoundary>
          ))}
        </tbody>
      </table>
    </div>
  );
}
