import Button from "@mui/material/Button";
import MenuItem from "@mui/material/MenuItem";
import Pagination from "@mui/material/Pagination";
import TextField from "@mui/material/TextField";
import type { ReactNode } from "react";
import type { NumberedPages } from "../../data/useNumberedList";
import styles from "../show/pageKit.module.css";

interface Props {
  /** What `useNumberedList` gives. */
  list: Omit<NumberedPages, "total">;
  /** Lets people choose how many rows a page has, beside a number for each page. */
  sizes?: number[];
  sizeLabel?: string;
  /** The word for so many rows a page. */
  sizeText?: (size: number) => string;
  /** What is said of the rows, at the left. */
  children?: ReactNode;
}

/** Stands under a table with numbered pages. */
export function PageFooter({ list, sizes, sizeLabel = "Por página", sizeText = String, children }: Props) {
  const { page, pages, pageSize, setPage, setPageSize } = list;
  return (
    <div className={styles.footer}>
      <span>{children}</span>
      {sizes ? (
        <div className={styles.pager}>
          <Pagination
            size="small"
            color="primary"
            count={pages}
            page={Math.min(page, pages)}
            onChange={(_, next) => setPage(next)}
          />
          <TextField
            select
            size="small"
            label={sizeLabel}
            value={sizes.includes(pageSize) ? pageSize : ""}
            onChange={({ target }) => setPageSize(Number(target.value))}
            sx={{ minWidth: 160 }}
          >
            {sizes.map((size) => (
              <MenuItem key={size} value={size}>
                {sizeText(size)}
              </MenuItem>
            ))}
          </TextField>
        </div>
      ) : (
        <nav className={styles.pager} aria-label="Páginas">
          <Button size="small" disabled={page <= 1} onClick={() => setPage(page - 1)}>
            Anterior
          </Button>
          <span>
            {page}/{pages}
          </span>
          <Button size="small" disabled={page >= pages} onClick={() => setPage(page + 1)}>
            Próxima
          </Button>
        </nav>
      )}
    </div>
  );
}
