import type { SvgIconComponent } from "@mui/icons-material";
import IconButton from "@mui/material/IconButton";

interface Props {
  icon: SvgIconComponent;
  /** What it does, and to which record: "Permissões de Ana". */
  label: string;
  /** What the pointer reads, where the row already says of which record. */
  tip?: string;
  onClick: () => void;
  disabled?: boolean;
}

/** A small button in a table's row. */
export function RowAction({ icon: Icon, label, tip = label, onClick, disabled }: Props) {
  return (
    // A tooltip of the controls would cost more than the button, in each of thousands of rows.
    <IconButton size="small" aria-label={label} title={tip} disabled={disabled} onClick={onClick}>
      <Icon fontSize="small" />
    </IconButton>
  );
}
