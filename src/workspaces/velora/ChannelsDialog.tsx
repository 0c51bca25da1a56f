import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { useWhatsAppsContext } from "../../channels/connections/WhatsAppsContext";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import styles from "./MobileHome.module.css";
import { channelSummary, firstInitial, isConnectionOnline, onlineFirst } from "./mobileHome";

/** Which of the company's channels work. */
export function ChannelsDialog({ open, onClose }: { open: boolean; onClose: () => void }) {
  const { whatsApps, loading, failed, reload } = useWhatsAppsContext();
  return (
    <DialogFrame open={open} onClose={onClose} title={channelSummary(whatsApps)} small>
      <DialogContent dividers>
        <ul className={styles.channels}>
          {onlineFirst(whatsApps, isConnectionOnline).map((connection) => {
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
        {failed && whatsApps.length === 0 && <LoadFailure onRetry={reload} />}
        {!failed && !loading && whatsApps.length === 0 && "Nenhuma conexão cadastrada."}
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Fechar</Button>
      </DialogActions>
    </DialogFrame>
  );
}
