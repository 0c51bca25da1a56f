import TimeIcon from "@mui/icons-material/AccessTime";
import CloseIcon from "@mui/icons-material/Close";
import ConnectionIcon from "@mui/icons-material/LinkOffOutlined";
import OperatorIcon from "@mui/icons-material/PersonOffOutlined";
import RefreshIcon from "@mui/icons-material/Refresh";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Drawer from "@mui/material/Drawer";
import IconButton from "@mui/material/IconButton";
import { useNavigate } from "react-router";
import { useLoad } from "../../core/data/useLoad";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { paths } from "../../core/routes/paths";
import styles from "./OperationalAlertsDrawer.module.css";
import { readAlerts } from "./operationalAlerts";

interface Props {
  open: boolean;
  onClose: () => void;
}

const icons: Partial<Record<string, typeof TimeIcon>> = {
  operator_offline: OperatorIcon,
  connection_down: ConnectionIcon,
};

/** What needs somebody's attention now, as the back end sees it. */
export function OperationalAlertsDrawer({ open, onClose }: Props) {
  const navigate = useNavigate();
  const alerts = useLoad(open ? "alerts" : null, readAlerts, { report: false });
  const { data, loading, reload } = alerts;

  const openTicket = (uuid: string) => {
    onClose();
    navigate(paths.tickets(uuid));
  };

  const content = () => {
    if (!data) return loading && <CircularProgress className={styles.spinner} />;
    if (!data.length)
      return <EmptyState title="Tudo em ordem" text="Nenhum alerta operacional no momento." />;
    return data.map((alert) => {
      const { id, type, severity, title, description, ticketUuid } = alert;
      const Icon = icons[type] ?? TimeIcon;
      return (
        <RowBoundary key={id} record={alert}>
          <article className={styles.alert} data-critical={severity === "critical" || undefined}>
            <Icon fontSize="small" className={styles.tone} />
            <div>
              <h3 className={styles.tone}>{title}</h3>
              <p>{description}</p>
              {ticketUuid && (
                <Button size="small" onClick={() => openTicket(ticketUuid)}>
                  Abrir atendimento
                </Button>
              )}
            </div>
          </article>
        </RowBoundary>
      );
    });
  };

  return (
    <Drawer
      anchor="right"
      open={open}
      onClose={onClose}
      slotProps={{ paper: { className: styles.drawer, "aria-label": "Alertas operacionais" } }}
    >
      <header className={styles.header}>
        <h2>Alertas operacionais</h2>
        <IconButtonWithSpinner aria-label="atualizar alertas" loading={loading} onClick={reload}>
          <RefreshIcon />
        </IconButtonWithSpinner>
        <IconButton aria-label="fechar alertas" onClick={onClose}>
          <CloseIcon />
        </IconButton>
      </header>
      <div className={styles.body} aria-live="polite">
        {!loading && <LoadNotice of={alerts} unread="Não foi possível carregar os alertas agora." />}
        {content()}
      </div>
    </Drawer>
  );
}
