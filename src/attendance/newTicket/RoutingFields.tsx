/*
 * Draws the required choices of queue and connection, and an alert with a retry button when the
 * connections couldn't be loaded. It keeps no state: the values come in as props, and a choice
 * goes back to the caller as a numeric id. Connections that don't fit stay in the list, disabled,
 * with the reason under their name.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import ListItemText from "@mui/material/ListItemText";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import type { Whatsapp } from "../../channels/connections/whatsapp";
import { t } from "../../core/i18n/t";
import type { UserQueue } from "../../core/session/user";
import styles from "./NewTicketModal.module.css";
import { connectionServesQueue, isConnectionUsable } from "./newTicket";

interface Props {
  queues: UserQueue[];
  queueId: number | undefined;
  onQueue: (id: number) => void;
  connections: Whatsapp[];
  /**
   * The connection that will be used, which may differ from the one last picked; undefined when
   * none fits.
   */
  connection: Whatsapp | undefined;
  onConnection: (id: number) => void;
  loading: boolean;
  /**
   * The caller sets this only once loading has ended, so a retry hides the alert while it runs.
   */
  failed: boolean;
  onRetry: () => void;
}

/**
 * The colour follows isConnectionUsable, not the status in brackets: an active official connection
 * looks usable even when it says "DISCONNECTED". Without a status, "OFICIAL" stands there.
 */
function ConnectionName({ connection }: { connection: Whatsapp }) {
  return (
    <span>
      {connection.name}{" "}
      <span className={isConnectionUsable(connection) ? styles.usable : styles.unusable}>
        ({connection.status || "OFICIAL"})
      </span>
    </span>
  );
}

/** The queue in which the conversation is attended, and the connection over which it runs. */
export function RoutingFields(props: Props) {
  const { queues, queueId, onQueue, connections, connection, onConnection, loading, failed } = props;
  // Loading comes first, as no connection is known yet. After a failure the field stays silent,
  // because the alert below says it.
  const hint = () => {
    if (loading) return t("newTicketModal.loadingConnections");
    return connection || failed ? undefined : t("newTicketModal.noConnections");
  };
  // Asks the same two questions as pickConnection, so an entry that can be clicked is one that it
  // accepts. With queue 3 chosen, a usable connection tied to queue 5 alone is "Não vinculada à
  // fila"; while no queue is chosen, only being offline counts.
  const obstacle = (one: Whatsapp) => {
    if (!isConnectionUsable(one)) return "Conexão offline";
    return connectionServesQueue(one, queueId) ? undefined : "Não vinculada à fila";
  };
  return (
    <>
      <div className={styles.routing}>
        <TextField
          select
          required
          size="small"
          label={t("newTicketModal.queue")}
          value={queueId ?? ""}
          error={!queues.length}
          helperText={queues.length ? undefined : t("newTicketModal.noQueues")}
          onChange={({ target }) => onQueue(Number(target.value))}
          slotProps={{
            inputLabel: { shrink: true },
            select: {
              displayEmpty: true,
              // Because of displayEmpty this is also called without a value, and then gives the
              // prompt.
              renderValue: () => queues.find(({ id }) => id === queueId)?.name ?? "Selecione uma fila",
            },
          }}
        >
          {queues.map(({ id, name }) => (
            <MenuItem key={id} value={id}>
              {name}
            </MenuItem>
          ))}
        </TextField>
        <TextField
          select
          required
          size="small"
          label={t("newTicketModal.connection")}
          value={connection?.id ?? ""}
          disabled={loading || failed}
          helperText={hint()}
          onChange={({ target }) => onConnection(Number(target.value))}
          slotProps={{
            inputLabel: { shrink: true },
            select: {
              displayEmpty: true,
              // Draws the name alone; by default the field would repeat the whole entry.
              renderValue: () =>
                connection ? <ConnectionName connection={connection} /> : "Selecione uma Conexão",
            },
          }}
        >
          {connections.map((one) => (
            <MenuItem key={one.id} value={one.id} disabled={Boolean(obstacle(one))}>
              <ListItemText primary={<ConnectionName connection={one} />} secondary={obstacle(one)} />
            </MenuItem>
          ))}
        </TextField>
      </div>
      {failed && (
        <Alert
          severity="error"
          action={
            <Button color="inherit" size="small" onClick={props.onRetry}>
              {t("newTicketModal.retry")}
            </Button>
          }
        >
          {t("newTicketModal.connectionsError")}
        </Alert>
      )}
    </>
  );
}
