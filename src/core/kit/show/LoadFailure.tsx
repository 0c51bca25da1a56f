import Button from "@mui/material/Button";
import styles from "./pageKit.module.css";

interface Props {
  text?: string;
  /** Among fields or in a bubble, where there is no room to spare. */
  small?: boolean;
  onRetry: () => void;
}

/** What stands where a list or panel could not be loaded. */
export function LoadFailure({ text = "Não foi possível carregar.", small = false, onRetry }: Props) {
  return (
    <div className={styles.empty} data-small={small || undefined} role="alert">
      <span>{text}</span>
      <Button size="small" variant="outlined" onClick={onRetry} sx={{ mt: 1 }}>
        Tentar novamente
      </Button>
    </div>
  );
}
