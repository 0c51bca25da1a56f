import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";

interface Props {
  /** What `useNumberedList` gives. */
  list: { answer: unknown; error: unknown; loading: boolean; reload: () => void };
  text: string;
}

/** Says that what is shown is of a former question, as the last one found no answer. */
export function StaleNotice({ list: { answer, error, loading, reload }, text }: Props) {
  if (error === undefined || loading || !answer) return null;
  return (
    <Alert
      severity="warning"
      action={
        <Button color="inherit" size="small" onClick={reload}>
          Tentar novamente
        </Button>
      }
    >
      {text}
    </Alert>
  );
}
