import type { ReactNode } from "react";
import { formerRows } from "../../core/kit/show/formerRows";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import styles from "./operations.module.css";

interface Props<Row> {
  rows: Row[];
  former: boolean;
  children: (row: Row) => ReactNode;
}

/** The rows of a page on a phone, where a table has no room. */
export const PortfolioCards = <Row extends { id: number | string }>({
  rows,
  former,
  children,
}: Props<Row>) => (
  <ul {...formerRows(former)} className={`${styles.rowCards} ${styles.list}`}>
    {rows.map((row) => (
      <RowBoundary key={row.id} record={row} frame={(content) => <li>{content}</li>}>
        {() => <li>{children(row)}</li>}
      </RowBoundary>
    ))}
  </ul>
);
