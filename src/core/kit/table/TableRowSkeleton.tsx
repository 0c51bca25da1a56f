import Skeleton from "@mui/material/Skeleton";
import TableCell from "@mui/material/TableCell";
import TableRow from "@mui/material/TableRow";

interface Props {
  columns: number;
  /** Begins each row with a cell for a picture, beside the columns. */
  avatar?: boolean;
  rows?: number;
}

/** Stands under the rows of a table while more of them load. */
export function TableRowSkeleton({ columns, avatar, rows = 3 }: Props) {
  return Array.from({ length: rows }, (_, row) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the rows are all alike
    <TableRow key={row} aria-hidden>
      {avatar && (
        <TableCell>
          <Skeleton variant="circular" width={36} height={36} />
        </TableCell>
      )}
      {Array.from({ length: columns }, (_, column) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the cells are all alike
        <TableCell key={column}>
          <Skeleton variant="text" width={column === 0 ? "70%" : "50%"} sx={{ mx: "auto", my: 0.5 }} />
        </TableCell>
      ))}
    </TableRow>
  ));
}
