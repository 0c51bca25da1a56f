/*
 * Lists operational alerts in a drawer, with the failures that the workspace counted itself placed
 * before those from the back end. Opening the drawer starts the read and the refresh button
 * repeats it; `content` then chooses between spinner, empty state and rows. Both kinds of alert
 * have the same shape and share one row, which adds a button of its own for the workspace's
 * failures.
 */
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
import { type OperationalAlert, readAlerts } from "./operationalAlerts";

interface Props {
  open: boolean;
  onClose: () => void;
  /** What the workspace itself counts as failed; the mark beside "Alertas" stands for it. */
  failures?: OperationalAlert;
  /** Leads to those failures, for whoever can see them. */
  onFailures?: () => void;
}

/**
 * An alert's type can be any string, so a lookup here may miss; the row then falls back to the
 * clock.
 */
const icons: Partial<Record<string, typeof TimeIcon>> = {
  operator_offline: OperatorIcon,
  connection_down: ConnectionIcon,
};

/** What needs somebody's attention now, as the back end sees it. */
export function OperationalAlertsDrawer({ open, onClose, failures, onFailures }: Props) {
  const navigate = useNavigate();
  // The key is null while the drawer is closed, so nothing is read until it opens. With `report`
  // off, a failure is left to the notice inside the drawer.
  const alerts = useLoad(open ? "alerts" : null, readAlerts, { report: false });
  const { data, loading, reload } = alerts;

  // Whether the drawer is open is up to the parent, so without `onClose` it could stay over the
  // ticket just opened.
  const openTicket = (uuid: string) => {
    onClose();
    navigate(paths.tickets(uuid));
  };

  const content = () => {
    // Only a read with no earlier data shows the spinner. During a refresh the former rows stay
    // where they are.
    if (!data && loading) return <CircularProgress className={styles.spinner} />;
    const shown = [...(failures ? [failures] : []), ...(data ?? [])];
    // After a failed read `shown` can be empty as well, but then nobody knows that all is in
    // order. Testing `data` keeps the empty state away and leaves the word to the notice.
    if (!shown.length)
      return data && <EmptyState title="Tudo em ordem" text="Nenhum alerta operacional no momento." />;
    // The spread above keeps the object itself, so comparing an alert with `failures` by identity
    // finds the workspace's own entry, whatever its id or type.
    return shown.map((alert) => {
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
              {alert === failures && onFailures && (
                <Button size="small" onClick={onFailures}>
                  Ver atendimentos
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
