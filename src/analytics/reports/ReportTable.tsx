/*
 * Draws one page of records or groups as a table with a heading, a count and a footer for paging.
 * It reads nothing itself: `table` brings the rows and `pages` the paging, which is handed on to
 * the footer. The format of a column decides both how its values are written and on which side
 * they stand. Until there is a first answer a spinner takes the place of the table.
 */
import InboxOutlined from "@mui/icons-material/InboxOutlined";
import CircularProgress from "@mui/material/CircularProgress";
import Table from "@mui/material/Table";
import TableBody from "@mui/material/TableBody";
import TableCell from "@mui/material/TableCell";
import TableFooter from "@mui/material/TableFooter";
import TableHead from "@mui/material/TableHead";
import TableRow from "@mui/material/TableRow";
import { useRef } from "react";
import type { NumberedPages } from "../../core/data/useNumberedList";
import { formatCount } from "../../core/format/numbers";
import { formerRows } from "../../core/kit/show/formerRows";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { PageFooter } from "../../core/kit/table/PageFooter";
import { useNewPage } from "../../core/kit/table/useNewPage";
import type { ReportRow, ReportRowsPage } from "./report";
import { formatReportValue, numericValueKinds, type ValueKind } from "./reportValue";
import styles from "./widgets.module.css";

interface Props {
  /** Nothing before the first answer. */
  table: ReportRowsPage | undefined;
  loading: boolean;
  /** It answers other filters than the present ones. */
  former?: boolean;
  pages: NumberedPages;
  title?: string;
  /**
   * Without it no row can be clicked, whatever canClick says. With it a row is closed only when
   * canClick returns false, so leaving canClick out opens them all.
   */
  onRowClick?: (row: ReportRow) => void;
  /** Whether anything lies behind a row. */
  canClick?: (row: ReportRow) => boolean;
}

interface Column {
  key: string;
  label: string;
  /**
   * A column without a format counts as text and keeps the default alignment.
   */
  format?: ValueKind;
}

const sizes = [10, 25, 50, 100];

const isNumeric = ({ format }: Column) => !!format && numericValueKinds.includes(format);
/**
 * Spread on the cells of head, body and footer alike, so that a heading stands over its figures.
 * The `as const` keeps "right" a literal, which the align prop asks for.
 */
const look = (column: Column) =>
  isNumeric(column) ? ({ align: "right", className: styles.figure } as const) : {};

interface RowProps {
  row: ReportRow;
  columns: Column[];
  onClick?: () => void;
}

/** A click anywhere on the row opens it; for the keyboard its first cell is a button. */
function Row({ row, columns, onClick }: RowProps) {
  return (
    <TableRow hover {...(onClick && { onClick, className: styles.clickable })}>
      {columns.map((column, place) => {
        const text = formatReportValue(row[column.key], column.format);
        // The button has no handler of its own. Its click, from the keyboard too, rises to the row
        // and runs onClick there; a second handler here would open the record twice.
        return (
          <TableCell key={column.key} {...look(column)}>
            {onClick && place === 0 ? <button type="button">{text}</button> : text}
          </TableCell>
        );
      })}
    </TableRow>
  );
}

/** The records or groups of a report, page by page. */
export function ReportTable({ table, loading, former = false, pages, title, onRowClick, canClick }: Props) {
  // The hooks stand above the early return, because React needs the same ones in each render, with
  // or without a table.
  const area = useRef<HTMLDivElement>(null);
  // Rows have no id that is theirs alone; the page's number tells one page from the next.
  useNewPage(area, table ? [{ id: table.page ?? pages.page }] : []);
  if (!table) {
    return (
      <div className={`${styles.card} ${styles.waiting}`}>
        <CircularProgress size={24} aria-label="Carregando registros" />
      </div>
    );
  }
  // The defaults stand in for what an answer leaves out, so the sums below work with numbers
  // throughout.
  const { mode, rows, total = 0, page = 1, pageSize = 25, groupTitle, rowsTitle, totals } = table;
  const grouped = mode === "groups";
  // Groups get their label as an extra first column. It is read from the row under "groupLabel"
  // like any other value, so the rows need no special case.
  const columns: Column[] = grouped
    ? [{ key: "groupLabel", label: groupTitle || "Grupo" }, ...table.columns]
    : table.columns;
  // A given title wins even when empty, whereas an empty group or row title gives way to
  // "Registros".
  const heading = title ?? ((grouped ? groupTitle : rowsTitle) || "Registros");
  // Page 3 with 25 rows each begins at 51. The footer ends at the smaller of total and 75, so a
  // total of 60 reads 51–60, and a total of 0 reads 0–0.
  const first = (page - 1) * pageSize + 1;
  // A table body takes only rows, so the notice for an empty table and the frame given to
  // RowBoundary are wrapped in one cell across the columns.
  const wholeRow = (content: React.ReactNode) => (
    <TableRow>
      <TableCell colSpan={columns.length}>{content}</TableCell>
    </TableRow>
  );
  // The notice for an empty table waits until loading is over, so it can't be taken for an answer
  // too early. Totals appear only under groups that have rows; the label column comes first there,
  // which leaves its cell free for the word "Total".
  return (
    <section className={`${styles.card} ${styles.records}`} aria-label={heading}>
      <h3>
        {heading} <small>({formatCount(total)})</small>
      </h3>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it */}
      <div ref={area} className={styles.scroll} tabIndex={0} role="region" aria-label={`${heading}: tabela`}>
        <Table size="small" aria-label={title ?? "Tabela do relatório"} aria-busy={loading || former}>
          <TableHead>
            <TableRow>
              {columns.map((column) => (
                <TableCell key={column.key} {...look(column)}>
                  {column.label}
                </TableCell>
              ))}
            </TableRow>
          </TableHead>
          <TableBody {...formerRows(former)}>
            {rows.map((row, place) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: several records may stand for one conversation
              <RowBoundary key={place} record={row} frame={wholeRow}>
                <Row
                  row={row}
                  columns={columns}
                  onClick={onRowClick && canClick?.(row) !== false ? () => onRowClick(row) : undefined}
                />
              </RowBoundary>
            ))}
            {!loading &&
              rows.length === 0 &&
              wholeRow(
                <p className={styles.nothing}>
                  <InboxOutlined />
                  Nenhum registro para os filtros selecionados.
                </p>,
              )}
          </TableBody>
          {grouped && totals && rows.length > 0 && (
            <TableFooter>
              <TableRow className={styles.totals}>
                {columns.map((column, place) => (
                  <TableCell key={column.key} {...look(column)}>
                    {place === 0 ? "Total" : formatReportValue(totals[column.key], column.format)}
                  </TableCell>
                ))}
              </TableRow>
            </TableFooter>
          )}
        </Table>
      </div>
      <PageFooter list={pages} sizes={sizes}>
        {total > 0 ? first : 0}–{Math.min(total, first + pageSize - 1)} de {formatCount(total)}
      </PageFooter>
    </section>
  );
}
