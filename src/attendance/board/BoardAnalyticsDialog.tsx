/*
 * Shows the team's numbers in a dialog and keeps them fresh while it is open. The polling hook
 * supplies data, error and loading state, from which the body picks a refusal, a spinner or the
 * numbers with a possible notice. The refresh button uses the same hook, so both ways of reading
 * share one state.
 */
import Close from "@mui/icons-material/Close";
import Refresh from "@mui/icons-material/Refresh";
import CircularProgress from "@mui/material/CircularProgress";
import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import IconButton from "@mui/material/IconButton";
import { usePoll } from "../../core/data/usePoll";
import { failureStatus } from "../../core/http/failure";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import styles from "./BoardAnalyticsDialog.module.css";
import { BoardAnalyticsView } from "./BoardAnalyticsView";
import { readBoardAnalytics } from "./board";

/**
 * In milliseconds. The footer of BoardAnalyticsView says "30 s" in fixed text, so the two must
 * change together.
 */
const refreshEvery = 30_000;

interface Props {
  open: boolean;
  onClose: () => void;
}

/** The team's numbers, live while somebody looks at them. */
export function BoardAnalyticsDialog({ open, onClose }: Props) {
  // The key is null while the dialog is closed, which leaves the hook nothing to ask for.
  const analytics = usePoll(open ? "analytics" : null, readBoardAnalytics, refreshEvery);
  const { data, error, loading, reload } = analytics;

  const body = () => {
    // Tested before the data, so numbers read earlier disappear as soon as the server answers 403.
    if (failureStatus(error) === 403) {
      return (
        <div role="alert" className={`${styles.notice} ${styles.error}`}>
          Seu perfil não tem permissão para ver os números da equipe.
        </div>
      );
    }
    // Only the first read gets the spinner; a later refresh shows in the button and leaves the
    // numbers in place.
    if (!data && !error) {
      return (
        <div className={styles.notice}>
          <CircularProgress aria-label="Carregando" />
        </div>
      );
    }
    // Data and error are looked at separately: numbers still held stay below the notice after a
    // failed refresh, and a failed first read shows the notice without them.
    return (
      <>
        <LoadNotice of={analytics} unread="Não foi possível carregar o painel agora." />
        {data && <BoardAnalyticsView data={data} />}
      </>
    );
  };

  return (
    <Dialog open={open} onClose={onClose} fullWidth maxWidth="lg" aria-labelledby="board-analytics">
      <DialogTitle id="board-analytics" className={styles.title}>
        <span>Painel de atendimento</span>
        <IconButtonWithSpinner aria-label="atualizar painel" loading={loading} onClick={reload}>
          <Refresh />
        </IconButtonWithSpinner>
        <IconButton aria-label="fechar painel" onClick={onClose}>
          <Close />
        </IconButton>
      </DialogTitle>
      <DialogContent dividers className={styles.content}>
        {body()}
      </DialogContent>
    </Dialog>
  );
}
