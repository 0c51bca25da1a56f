import type { SvgIconComponent } from "@mui/icons-material";
import styles from "./RowAction.module.css";

interface Props {
  icon: SvgIconComponent;
  /** What it does, and to which record: "Permissões de Ana". */
  label: string;
  /** What the pointer reads, where the row already says of which record. */
  tip?: string;
  onClick: () => void;
  disabled?: boolean;
}

/**
 * A small button in a table's row. There are hundreds, which are drawn at once with each page of a list: the controls'
 * own button would cost several times as much, and their tooltip more than that.
 */
export function RowAction({ icon: Icon, label, tip = label, onClick, disabled }: Props) {
  return (
    <button
      type="button"
      className={styles.action}
      aria-label={label}
      title={tip}
      disabled={disabled}
      onClick={onClick}
    >
      <Icon fontSize="small" />
    </button>
  );
}
