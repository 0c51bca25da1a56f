import Close from "@mui/icons-material/Close";
import Refresh from "@mui/icons-material/Refresh";
import CircularProgress from "@mui/material/CircularProgress";
import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import IconButton from "@mui/material/IconButton";
import { usePoll } from "../../core/data/usePoll";
import { failureStatus } from "../../core/http/failure";
import styles from "./BoardAnalyticsDialog.module.css";
import { BoardAnalyticsView } from "./BoardAnalyticsView";
import { readBoardAnalytics } from "./board";

const refreshEvery = 30_000;

interface Props {
  open: boolean;
  onClose: () => void;
}

/** The team's numbers, live while somebody looks at them. */
export function BoardAnalyticsDialog({ open, onClose }: Props) {
  const { data, error, loading, reload } = usePoll(
    open ? "analytics" : null,
    readBoardAnalytics,
    refreshEvery,
  );

  const body = () => {
    if (loading && (error || !data)) {
      return (
        <div className={styles.notice}>
          <CircularProgress aria-label="Carregando" />
        </div>
      );
    }
    if (error) {
      const text =
        failureStatus(error) === 403
          ? "Seu perfil não tem permissão para ver os números da equipe."
          : "Não foi possível carregar o painel agora.";
      return (
        <div role="alert" className={`${styles.notice} ${styles.error}`}>
          {text}
        </div>
      );
    }
    return data && <BoardAnalyticsView data={data} />;
  };

  return (
    <Dialog open={open} onClose={onClose} fullWidth maxWidth="lg" aria-labelledby="board-analytics">
      <DialogTitle id="board-analytics" className={styles.title}>
        <span>Painel de atendimento</span>
        <IconButton aria-label="atualizar painel" disabled={loading} onClick={reload}>
          <Refresh />
        </IconButton>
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
