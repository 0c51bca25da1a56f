/*
 * Shows how many hits a search has, with buttons to step through them and to clear the search.
 * Which hit is current is the parent's affair.
 */
import DownIcon from "@mui/icons-material/KeyboardArrowDown";
import UpIcon from "@mui/icons-material/KeyboardArrowUp";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import styles from "./HistoryConversation.module.css";

interface Props {
  search: string;
  count: number;
  /**
   * A step, not a position: -1 goes to the previous hit and 1 to the next.
   */
  onMove: (by: 1 | -1) => void;
  onClear: () => void;
}

/**
 * With no hits both arrows are disabled, while clearing stays possible.
 */
export function SearchHits({ search, count, onMove, onClear }: Props) {
  return (
    <div className={styles.hits}>
      <span role="status">
        {count} resultado(s) para "{search}"
      </span>
      <IconButton size="small" aria-label="Resultado anterior" disabled={!count} onClick={() => onMove(-1)}>
        <UpIcon fontSize="small" />
      </IconButton>
      <IconButton size="small" aria-label="Próximo resultado" disabled={!count} onClick={() => onMove(1)}>
        <DownIcon fontSize="small" />
      </IconButton>
      <Button size="small" onClick={onClear}>
        Limpar busca
      </Button>
    </div>
  );
}
