import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { useLoad } from "../../core/data/useLoad";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { type IntegrationLogEntry, listChannelLogs } from "../official/officialChannelService";
import { channelCatalogue } from "./channelCatalogue";
import { formatConnectionDate } from "./connectionFormats";
import styles from "./dialogs.module.css";

const colors: Readonly<Record<string, string | undefined>> = {
  error: "var(--danger-text)",
  warning: "var(--warning-text)",
};

const channelName = ({ channelType }: IntegrationLogEntry) =>
  Object.hasOwn(channelCatalogue, channelType)
    ? channelCatalogue[channelType as keyof typeof channelCatalogue].label
    : channelType;

/** What the official channels reported lately. */
export function IntegrationLogsDialog({ onClose }: { onClose: () => void }) {
  const { data: logs } = useLoad("logs", async (signal) => {
    try {
      return await listChannelLogs(signal);
    } catch (failure) {
      // The failure is told first; then there is nothing to show.
      if (!signal.aborted) setTimeout(onClose);
      throw failure;
    }
  });
  return (
    <DialogFrame onClose={onClose} title="Logs de integração">
      <DialogContent dividers>
        {!logs && <SkeletonRows rows={4} />}
        {logs?.length === 0 && <p className={styles.question}>Sem logs recentes.</p>}
        <ul className={styles.logs}>
          {logs?.map((log) => (
            <li key={log.id}>
              <small>
                {formatConnectionDate(log.createdAt)} · {channelName(log)} · {log.action}
              </small>
              <span style={{ color: colors[log.status] }}>{log.message}</span>
            </li>
          ))}
        </ul>
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Fechar</Button>
      </DialogActions>
    </DialogFrame>
  );
}
