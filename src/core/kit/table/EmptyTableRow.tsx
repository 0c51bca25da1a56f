/*
 * Fills an empty table with one centred cell: an icon, a title, a description and sometimes a
 * button. The caller's texts win over built-in ones, which differ between a search without matches
 * and a table without records.
 */
import InboxOutlined from "@mui/icons-material/InboxOutlined";
import SearchOff from "@mui/icons-material/SearchOff";
import Button from "@mui/material/Button";
import TableCell from "@mui/material/TableCell";
import TableRow from "@mui/material/TableRow";
import styles from "./EmptyTableRow.module.css";

export interface EmptyTableTexts {
  /**
   * An empty string counts as missing here and in `descricao`, so the default text shows.
   */
  titulo?: string;
  descricao?: string;
  /**
   * The button needs both this and `onAcao`, and stays away while `buscando` is true.
   */
  acaoLabel?: string;
  onAcao?: () => void;
}

interface Props extends EmptyTableTexts {
  /**
   * At the default of 1 the cell spans the first column alone; a table of five columns needs 5.
   */
  colSpan?: number;
  /** The table is empty because of what was searched for. */
  buscando?: boolean;
}

/** The one row of a table that has nothing to show. */
export function EmptyTableRow({
  colSpan = 1,
  buscando = false,
  titulo,
  descricao,
  acaoLabel,
  onAcao,
}: Props) {
  // The capital matters: JSX would take a lowercase name for an HTML tag.
  const Icon = buscando ? SearchOff : InboxOutlined;
  return (
    <TableRow>
      <TableCell colSpan={colSpan} align="center" sx={{ borderBottom: 0 }}>
        <div className={styles.block}>
          <Icon className={styles.icon} />
          <strong>{titulo || (buscando ? "Nenhum resultado" : "Nada cadastrado ainda")}</strong>
          <span className={styles.description}>
            {descricao ||
              (buscando
                ? "Nenhum registro corresponde ao que você pesquisou. Tente outro termo."
                : "Quando houver registros, eles aparecem aqui.")}
          </span>
          {acaoLabel && onAcao && !buscando && (
            <Button size="small" variant="outlined" color="primary" onClick={onAcao} sx={{ mt: 1 }}>
              {acaoLabel}
            </Button>
          )}
        </div>
      </TableCell>
    </TableRow>
  );
}
