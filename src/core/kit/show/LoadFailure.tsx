import Button from "@mui/material/Button";
import styles from "./pageKit.module.css";

interface Props {
  text?: string;
  onRetry: () => void;
}

/** What stands where a list or panel could not be loaded. */
export function LoadFailure({ text = "Não foi possível carregar.", onRetry }: Props) {
  return (
    <div className={styles.empty} role="alert">
      <span>{text}</span>
      <Button size="small" variant="outlined" onClick={onRetry} sx={{ mt: 1 }}>
        Tentar novamente
      </Button>
    </div>
  );
}
