import Paper from "@mui/material/Paper";
import Table from "@mui/material/Table";
import TableBody from "@mui/material/TableBody";
import TableCell from "@mui/material/TableCell";
import TableHead from "@mui/material/TableHead";
import TableRow from "@mui/material/TableRow";
import useMediaQuery from "@mui/material/useMediaQuery";
import { type CSSProperties, memo, type ReactNode, type Ref, useRef, useState } from "react";
import { ListEnd } from "../../data/ListEnd";
import type { PagedListState } from "../../data/usePagedList";
import frame from "../page/pageFrame.module.css";
import { formerRows } from "../show/formerRows";
import { LoadFailure } from "../show/LoadFailure";
import { RowBoundary } from "../show/RowBoundary";
import styles from "./AdminTable.module.css";
import { EmptyTableRow, type EmptyTableTexts } from "./EmptyTableRow";
import { RowGap } from "./RowGap";
import { TableRowSkeleton } from "./TableRowSkeleton";
import { useCrowding } from "./useCrowding";
import { useKeptFocus } from "./useKeptFocus";
import { useNewPage } from "./useNewPage";
import { useRowsInView } from "./useRowsInView";

export interface AdminColumn<T> {
  /** Tells the columns apart, whatever their labels. "actions" stays in sight while the others scroll sideways. */
  key: string;
  label: string;
  /** The label is only heard: a column of ticks or pictures has no room for it. */
  unseen?: boolean;
  /** Stands in the head in the label's place, such as a box that ticks all rows. */
  head?: ReactNode;
  cell: (record: T) => ReactNode;
  align?: "left" | "center" | "right";
  /**
   * Left out below 600 px, where only the columns that matter most fit. In a wider table that still doesn't fit, it
   * stands behind those, where one scrolls to it.
   */
  wideOnly?: boolean;
  /** As narrow as its content and never broken into lines, as buttons and dates want it. */
  tight?: boolean;
}

type Needed = "records" | "loading" | "failed" | "empty" | "loadMore";

interface Props<T> {
  /** What `usePagedList` gives; a list that loads at once needs only the named fields. */
  list: Pick<PagedListState<T>, Needed> &
    Partial<PagedListState<T>> & {
      /** The rows answer former filters: they may be read, but not used. */
      former?: boolean;
    };
  columns: AdminColumn<T>[];
  /** Names the table for those who can't see it. */
  label: string;
  /** The list holds only what was searched for. */
  searching?: boolean;
  empty?: EmptyTableTexts;
  /** A click anywhere in a row; the keyboard needs a button in one of its cells for the same. */
  onOpen?: (record: T) => void;
}

interface RowProps<T> {
  record: T;
  columns: AdminColumn<T>[];
  onOpen: ((record: T) => void) | undefined;
  place: number;
  measure: Ref<HTMLTableRowElement>;
}

const lookOf = ({ key, tight }: { key: string; tight?: boolean }) => {
  const actions = key === "actions";
  return (
    [(tight || actions) && styles.tight, actions && styles.actions].filter(Boolean).join(" ") || undefined
  );
};

/** A word that no column has room for breaks, and leaves the others theirs. */
const withBreaks = (content: ReactNode) =>
  typeof content === "string" && /\S{40}/.test(content) ? (
    <span className={styles.longWord}>{content}</span>
  ) : (
    content
  );

interface CellProps<T> extends Pick<AdminColumn<T>, "cell" | "align"> {
  record: T;
  look: string | undefined;
}

/** A tick changes one column: the others, with their pictures and buttons, needn't be drawn again in every row. */
const RecordCell = memo(function RecordCell<T>({ record, cell, align = "center", look }: CellProps<T>) {
  return (
    <TableCell align={align} className={look}>
      {withBreaks(cell(record))}
    </TableCell>
  );
}) as <T>(props: CellProps<T>) => ReactNode;

const RecordRow = memo(function RecordRow<T>({ record, columns, place, measure, onOpen }: RowProps<T>) {
  return (
    // The head is the first row.
    <TableRow
      hover
      ref={measure}
      data-index={place}
      aria-rowindex={place + 2}
      {...(onOpen && { onClick: () => onOpen(record), className: styles.opens })}
    >
      {columns.map((column) => (
        <RecordCell
          key={column.key}
          record={record}
          cell={column.cell}
          align={column.align}
          look={lookOf(column)}
        />
      ))}
    </TableRow>
  );
}) as <T>(props: RowProps<T>) => ReactNode;

/** What the list is for comes first, where the column of actions covers nothing of it; long texts come last. */
const mostNeededFirst = <T,>(columns: AdminColumn<T>[]) => {
  const place = ({ key, wideOnly, align }: AdminColumn<T>) => {
    if (key === "actions") return 3;
    if (!wideOnly) return 0;
    return align === "left" ? 2 : 1;
  };
  return columns.toSorted((one, other) => place(one) - place(other));
};

/**
 * The table of a list page. It scrolls by itself, and shows in the same place that rows are loading, that there
 * are none, or that they could not be loaded. Of a long list it draws only what is in view.
 */
export function AdminTable<T extends { id: number | string }>({
  list,
  columns,
  label,
  searching = false,
  empty,
  onOpen,
}: Props<T>) {
  const { records, loading, failed } = list;
  const area = useRef<HTMLDivElement>(null);
  const keptFocus = useKeptFocus(area, records);
  const narrow = useMediaQuery("(width < 600px)");
  const [neededWidth, setNeededWidth] = useState<number>();
  const crowded = neededWidth !== undefined;
  const fitting = narrow ? columns.filter(({ wideOnly }) => !wideOnly) : columns;
  const shown = crowded ? mostNeededFirst(fitting) : fitting;
  useNewPage(area, records);
  const { places, before, after, measure } = useRowsInView(area, records, crowded);
  useCrowding(area, records, neededWidth, setNeededWidth);

  const wholeRow = (content: ReactNode) => (
    <TableRow>
      <TableCell colSpan={shown.length} sx={{ borderBottom: 0 }}>
        {content}
      </TableCell>
    </TableRow>
  );
  return (
    <Paper
      ref={area}
      variant="outlined"
      className={styles.area}
      // Without rows there is a text, which needs the room of some.
      style={{ "--rows": (records.length || 5) + 1 } as CSSProperties}
      // The arrow keys scroll it.
      tabIndex={0}
      role="region"
      aria-label={label}
      data-crowded={crowded || undefined}
      {...keptFocus}
    >
      <Table
        size="small"
        stickyHeader
        aria-label={label}
        aria-busy={loading || list.former}
        aria-rowcount={list.hasMore ? -1 : records.length + 1}
      >
        <TableHead>
          <TableRow>
            {shown.map((column) => (
              <TableCell
                key={column.key}
                align={column.align ?? "center"}
                className={column.key === "actions" ? styles.actions : undefined}
              >
                {column.head ??
                  (column.unseen ? <span className={frame.unseen}>{column.label}</span> : column.label)}
              </TableCell>
            ))}
          </TableRow>
        </TableHead>
        <TableBody {...formerRows(list.former)}>
          <RowGap height={before} columns={shown.length} />
          {places.map((place) => {
            const record = records[place]!;
            return (
              <RowBoundary key={record.id} record={record} frame={wholeRow}>
                <RecordRow record={record} columns={shown} place={place} measure={measure} onOpen={onOpen} />
              </RowBoundary>
            );
          })}
          <RowGap height={after} columns={shown.length} />
          {loading && <TableRowSkeleton columns={shown.length} rows={records.length > 0 ? 2 : 8} />}
          {failed && wholeRow(<LoadFailure onRetry={list.loadMore} />)}
          {list.empty && <EmptyTableRow colSpan={shown.length} buscando={searching} {...empty} />}
        </TableBody>
      </Table>
      <ListEnd list={list} />
    </Paper>
  );
}
