import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { NoConnections } from "../../channels/connections/NoConnections";
import { useWhatsAppsContext } from "../../channels/connections/WhatsAppsContext";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { useKnownConnections } from "../useKnownConnections";
import styles from "./MobileHome.module.css";
import { channelSummary, firstInitial, isConnectionOnline, onlineFirst } from "./mobileHome";

/** Which of the company's channels work. */
export function ChannelsDialog({ open, onClose }: { open: boolean; onClose: () => void }) {
  const { failed, reload } = useWhatsAppsContext();
  const connections = useKnownConnections();
  return (
    <DialogFrame open={open} onClose={onClose} title={channelSummary(connections)} small>
      <DialogContent dividers>
        {connections ? (
          <StaleNotice list={{ data: connections, error: failed || undefined, reload }} />
        ) : (
          <NoConnections />
        )}
        <ul className={styles.channels}>
          {onlineFirst(connections ?? [], isConnectionOnline).map((connection) => {
            const online = isConnectionOnline(connection);
            return (
              <li key={connection.id} className={styles.item}>
                <span className={styles.initial} data-state={online ? "online" : "offline"} data-filled>
                  {firstInitial(connection.name)}
                </span>
                <span className={styles.words}>
                  <strong>{connection.name}</strong>
                  <small data-error={!online || undefined}>{online ? "Conectado" : "Desconectado"}</small>
                </span>
              </li>
            );
          })}
        </ul>
        {connections?.length === 0 && "Nenhuma conexão cadastrada."}
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Fechar</Button>
      </DialogActions>
    </DialogFrame>
  );
}
