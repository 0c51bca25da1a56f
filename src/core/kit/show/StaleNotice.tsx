import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import type { Reload } from "../../data/reload";

/** What `useLoad`, `usePoll`, `useLastAnswer` or `useNumberedList` gives. */
export interface Reading {
  data?: unknown;
  answer?: unknown;
  /** What is shown answers a former question. */
  former?: boolean;
  error: unknown;
  reload: Reload;
}

interface Props {
  of: Reading;
  text?: string;
}

/** Says that what is shown is older than it looks, or of a former question, as the last one found no answer. */
export function StaleNotice({
  of: { data, answer = data, former = false, error, reload },
  text = "Não foi possível atualizar. O que se vê aqui é da última consulta que teve resposta.",
}: Props) {
  if (error === undefined || answer === undefined) return null;
  return (
    <Alert
      severity="warning"
      action={
        <Button color="inherit" size="small" onClick={reload}>
          Tentar novamente
        </Button>
      }
    >
      {former ? `O filtro não foi aplicado. ${text}` : text}
    </Alert>
  );
}
