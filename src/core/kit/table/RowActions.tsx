import DeleteOutline from "@mui/icons-material/DeleteOutlined";
import Edit from "@mui/icons-material/Edit";
import type { ReactNode } from "react";
import { RowAction } from "./RowAction";

interface Props {
  /** Which record the buttons are for, told to those who don't see the row. */
  name: string;
  onEdit?: () => void;
  onDelete?: () => void;
  /** A table's own actions, each a `RowAction`; they stand between the two. */
  children?: ReactNode;
}

/** What can be done with a record, in the last column of its table. */
export function RowActions({ name, onEdit, onDelete, children }: Props) {
  return (
    <>
      {onEdit && <RowAction icon={Edit} label={`Editar ${name}`} onClick={onEdit} />}
      {children}
      {onDelete && <RowAction icon={DeleteOutline} label={`Excluir ${name}`} onClick={onDelete} />}
    </>
  );
}
