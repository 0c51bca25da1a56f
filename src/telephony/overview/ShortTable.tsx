import type { ReactNode } from "react";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import styles from "./overview.module.css";

interface Props<T> {
  label: string;
  /** The head of each column and what stands in it. */
  columns: { label: string; cell: (record: T) => ReactNode }[];
  /** Missing when they could not be read. */
  records: T[] | undefined;
  failed: string;
  empty: string;
}

/** A few rows to look at; there is more behind the panel's link. */
export function ShortTable<T extends { id: number }>({ label, columns, records, failed, empty }: Props<T>) {
  if (!records?.length) return <p className={styles.none}>{records ? empty : failed}</p>;
  return (
    <table className={styles.table} aria-label={label}>
      <thead>
        <tr>
          {columns.map((column) => (
            <th key={column.label} scope="col">
              {column.label}
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {records.map((record) => (
          <RowBoundary
            key={record.id}
            record={record}
            frame={(text) => (
              <tr>
                <td colSpan={columns.length}>{text}</td>
              </tr>
            )}
          >
            <Row record={record} columns={columns} />
          </RowBoundary>
        ))}
      </tbody>
    </table>
  );
}

function Row<T>({ record, columns }: Pick<Props<T>, "columns"> & { record: T }) {
  return (
    <tr>
      {columns.map(({ label, cell }) => (
        <td key={label}>{cell(record)}</td>
      ))}
    </tr>
  );
}
