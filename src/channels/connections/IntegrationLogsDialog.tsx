/*
 * Lists recent integration events of the official channels in a dialog. One load feeds everything:
 * LoadNotice gets the whole answer, and the list draws its data, each entry inside its own
 * RowBoundary. Two small lookups turn an entry's status into a colour and its channel type into a
 * label.
 */
import { useLoad } from "../../core/data/useLoad";
import { InfoDialog } from "../../core/kit/dialog/InfoDialog";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { type IntegrationLogEntry, listChannelLogs } from "../official/officialChannelService";
import { channelCatalogue } from "./channelCatalogue";
import { formatConnectionDate } from "./connectionFormats";
import styles from "./dialogs.module.css";

/**
 * A status without an entry gives undefined, which leaves the style unset, so the message keeps
 * the inherited text colour.
 */
const colors: Readonly<Record<string, string | undefined>> = {
  error: "var(--danger-text)",
  warning: "var(--warning-text)",
};

/**
 * Looks only at own keys, so a type such as "toString" is not found on the prototype. A type the
 * catalogue lacks is shown as it came.
 */
const channelName = ({ channelType }: IntegrationLogEntry) =>
  Object.hasOwn(channelCatalogue, channelType)
    ? channelCatalogue[channelType as keyof typeof channelCatalogue].label
    : channelType;

/** What the official channels reported lately. */
export function IntegrationLogsDialog({ onClose }: { onClose: () => void }) {
  const answer = useLoad("logs", listChannelLogs, { report: false });
  // Undefined until data is there. The empty text therefore tests for a length of exactly 0 and
  // does not appear while the logs are still loading.
  const { data: logs } = answer;
  return (
    <InfoDialog onClose={onClose} title="Logs de integração" dividers>
      <LoadNotice of={answer} rows={4} />
      {logs?.length === 0 && <p className={styles.question}>Sem logs recentes.</p>}
      <ul className={styles.logs}>
        {logs?.map((log) => (
          <RowBoundary key={log.id} record={log} frame={(text) => <li>{text}</li>}>
            {() => (
              <li>
                <small>
                  {formatConnectionDate(log.createdAt)} · {channelName(log)} · {log.action}
                </small>
                <span style={{ color: colors[log.status] }}>{log.message}</span>
              </li>
            )}
          </RowBoundary>
        ))}
      </ul>
    </InfoDialog>
  );
}
