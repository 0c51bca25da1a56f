/*
 * Offers the tasks for one title and reports the chosen one. Nothing is carried out here: the
 * parent opens the matching dialog.
 */
import MoreVert from "@mui/icons-material/MoreVert";
import IconButton from "@mui/material/IconButton";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import Tooltip from "@mui/material/Tooltip";
import kit from "../../core/kit/show/pageKit.module.css";
import { useMenu } from "../../core/kit/show/useMenu";
import { type CollectionTitle, canSettle } from "./collectionTitle";

/**
 * The words "paid" and "cancel" are also the keys by which TitleTaskDialog finds its texts and the
 * status to send.
 */
export type TitleTask = "phone" | "call" | "paid" | "cancel";

interface Props {
  row: CollectionTitle;
  onChoose: (task: TitleTask) => void;
}

/** What a manager can do with one title. */
export function PortfolioRowMenu({ row, onChoose }: Props) {
  const [button, menu] = useMenu();
  const item = (task: TitleTask, text: string, disabled = false) => (
    <MenuItem
      key={task}
      disabled={disabled}
      onClick={() => {
        menu.onClose();
        onChoose(task);
      }}
    >
      {text}
    </MenuItem>
  );
  // A paid title can't be called. The last two items come as an array because a MUI menu doesn't
  // accept a fragment as a child, which is why the items carry keys.
  return (
    <>
      <Tooltip title="Mais ações">
        <IconButton
          className={kit.actionBtn}
          aria-label={`Mais ações para ${row.customerName || "cliente"}`}
          {...button}
        >
          <MoreVert />
        </IconButton>
      </Tooltip>
      <Menu {...menu}>
        {item("phone", "Atualizar telefone")}
        {item("call", "Ligar com URA (cobrança automática)", Boolean(row.paidDetectedAt))}
        {canSettle(row) && [item("paid", "Marcar como pago"), item("cancel", "Cancelar título")]}
      </Menu>
    </>
  );
}
