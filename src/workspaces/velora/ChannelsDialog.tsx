/*
 * Shows the company's connections in a dialog, one row each, under a title drawn from the same
 * list. The context supplies the failure and the reload, while useKnownConnections decides whether
 * there is a list to show at all.
 */
import { NoConnections } from "../../channels/connections/NoConnections";
import { useWhatsAppsContext } from "../../channels/connections/WhatsAppsContext";
import { InfoDialog } from "../../core/kit/dialog/InfoDialog";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { useKnownConnections } from "../useKnownConnections";
import { channelSummary, isConnectionOnline, onlineFirst } from "./homeRules";
import styles from "./MobileHome.module.css";
import { PresenceRow } from "./PresenceRow";

/** Which of the company's channels work. */
export function ChannelsDialog({ open, onClose }: { open: boolean; onClose: () => void }) {
  // A failure doesn't empty the dialog: connections still held keep their rows, and StaleNotice
  // gets the error with the reload.
  const { failed, reload } = useWhatsAppsContext();
  // Undefined brings up NoConnections; an empty list means none exist and gets the sentence at the
  // end.
  const connections = useKnownConnections();
  return (
    <InfoDialog open={open} onClose={onClose} title={channelSummary(connections)} small dividers>
      {connections ? (
        <StaleNotice of={{ data: connections, error: failed || undefined, reload }} />
      ) : (
        <NoConnections />
      )}
      <ul className={styles.channels}>
        {onlineFirst(connections ?? [], isConnectionOnline).map((connection) => {
          const online = isConnectionOnline(connection);
          return (
            <PresenceRow key={connection.id} name={connection.name} online={online} filled>
              <small data-error={!online || undefined}>{online ? "Conectado" : "Desconectado"}</small>
            </PresenceRow>
          );
        })}
      </ul>
      {connections?.length === 0 && "Nenhuma conexão cadastrada."}
    </InfoDialog>
  );
}
