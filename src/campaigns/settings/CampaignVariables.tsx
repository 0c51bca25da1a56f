/*
 * Lists the variables in a table and asks before one is deleted. It holds no variables itself: a
 * confirmed deletion goes up by key, and the parent passes down the shortened list.
 */
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import Paper from "@mui/material/Paper";
import Table from "@mui/material/Table";
import TableBody from "@mui/material/TableBody";
import TableCell from "@mui/material/TableCell";
import TableHead from "@mui/material/TableHead";
import TableRow from "@mui/material/TableRow";
import { useAsk } from "../../core/kit/page/useAsk";
import { RowAction } from "../../core/kit/table/RowAction";
import type { CampaignVariable } from "./campaignSettings";
import styles from "./settings.module.css";

interface Props {
  /**
   * The keys have to be unique, since they identify the rows.
   */
  variables: CampaignVariable[];
  /**
   * The settings form only takes the variable out of its held settings; the back end learns of it
   * with the next save.
   */
  onDelete: (key: string) => void;
}

export function CampaignVariables({ variables, onDelete }: Props) {
  const ask = useAsk();
  // The key is enough to find the variable again, even if the list has changed while the question
  // was open.
  const remove = async (key: string) => {
    // Nothing happens when the question is declined.
    if (await ask("Excluir", "Esta ação não pode ser revertida.")) onDelete(key);
  };
  // Keys are stored bare and get their braces only for display, so loja appears as {loja}.
  return (
    <Paper variant="outlined" className={styles.table}>
      <Table size="small" aria-label="Variáveis">
        <TableHead>
          <TableRow>
            <TableCell padding="checkbox" aria-label="Ações" />
            <TableCell>Atalho</TableCell>
            <TableCell>Conteúdo</TableCell>
          </TableRow>
        </TableHead>
        <TableBody>
          {variables.map(({ key, value }) => (
            <TableRow key={key}>
              <TableCell padding="checkbox">
                <RowAction icon={DeleteIcon} label={`Excluir {${key}}`} onClick={() => void remove(key)} />
              </TableCell>
              <TableCell>{`{${key}}`}</TableCell>
              <TableCell>{value}</TableCell>
            </TableRow>
          ))}
        </TableBody>
      </Table>
    </Paper>
  );
}
