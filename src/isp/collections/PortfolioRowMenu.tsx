import MoreVert from "@mui/icons-material/MoreVert";
import IconButton from "@mui/material/IconButton";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import Tooltip from "@mui/material/Tooltip";
import { useState } from "react";
import kit from "../../core/kit/show/pageKit.module.css";
import { type CollectionTitle, canSettle } from "./collectionTitle";

export type TitleTask = "phone" | "call" | "paid" | "cancel";

interface Props {
  row: CollectionTitle;
  onChoose: (task: TitleTask) => void;
}

/** What a manager can do with one title. */
export function PortfolioRowMenu({ row, onChoose }: Props) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const item = (task: TitleTask, text: string, disabled = false) => (
    <MenuItem
      key={task}
      disabled={disabled}
      onClick={() => {
        setAnchor(null);
        onChoose(task);
      }}
    >
      {text}
    </MenuItem>
  );
  return (
    <>
      <Tooltip title="Mais ações">
        <IconButton
          className={kit.actionBtn}
          aria-label={`Mais ações para ${row.customerName || "cliente"}`}
          aria-haspopup="menu"
          onClick={({ currentTarget }) => setAnchor(currentTarget)}
        >
          <MoreVert />
        </IconButton>
      </Tooltip>
      <Menu open={Boolean(anchor)} anchorEl={anchor} onClose={() => setAnchor(null)}>
        {item("phone", "Atualizar telefone")}
        {item("call", "Ligar com URA (cobrança automática)", Boolean(row.paidDetectedAt))}
        {canSettle(row) && [item("paid", "Marcar como pago"), item("cancel", "Cancelar título")]}
      </Menu>
    </>
  );
}
