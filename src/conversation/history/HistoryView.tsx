/*
 * Lays out the history of one attendance: header, summary strip, four tabs and the side panel.
 * useTicketHistory supplies the loaded ticket as `view.shown`, and until there is one only a
 * spinner and the close button appear. The chosen tab and the typed search live here, because the
 * header and side panel can switch tabs and a change of ticket has to empty the search. Meanwhile
 * new messages of the attendance in progress are counted for a notice.
 */
import CloseIcon from "@mui/icons-material/Close";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import { useState } from "react";
import { sameId } from "../../core/data/records";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { useRealtime } from "../../core/realtime/useRealtime";
import { useSession } from "../../core/session/AuthContext";
import { hasPermission } from "../../core/session/roles";
import type { User } from "../../core/session/user";
import { HistoryAudit } from "./HistoryAudit";
import { HistoryCalls } from "./HistoryCalls";
import { HistoryConversation } from "./HistoryConversation";
import type { HistoryDialogProps } from "./HistoryDialog";
import styles from "./HistoryDialog.module.css";
import { HistoryFiles } from "./HistoryFiles";
import { HistoryHeader } from "./HistoryHeader";
import { HistorySidePanel } from "./HistorySidePanel";
import { HistorySummaryStrip } from "./HistorySummaryStrip";
import { useTicketHistory } from "./useTicketHistory";

/**
 * The dialog's own `refId` may be null while nothing is chosen; here it is narrowed, so a history
 * to load must be given.
 */
interface Props extends Omit<HistoryDialogProps, "refId"> {
  refId: number | string;
  open: boolean;
}

/**
 * These keys tie each tab to the panel of the same name, and the side panel passes them to
 * `onTab`.
 */
export type HistoryTab = "conversation" | "files" | "calls" | "audit";

/**
 * Administrators may listen without holding the permission; any other profile needs it.
 */
const mayListen = (user: User) =>
  user.profile === "admin" || hasPermission(user, "attendance.recording.listen");

export function HistoryView({ refId, open, activeTicketId, onClose, ...props }: Props) {
  const { user } = useSession();
  // A failed load is given `onClose`, the same callback as the close button.
  const view = useTicketHistory({ refId, open, onFailed: onClose });
  const [tab, setTab] = useState<HistoryTab>("conversation");
  const [typed, setTyped] = useState("");
  // Counts messages that arrived behind the history. Nothing sets it back, so the count runs on
  // for as long as this component stays mounted, also when another ticket is shown.
  const [news, setNews] = useState(0);
  useRealtime(
    "appMessage",
    ({ action, message }) => {
      // Only a newly created message from the other side counts, and only in the active ticket,
      // which need not be the one whose history is shown. Edits, the user's own messages and other
      // tickets leave the count alone.
      if (action === "create" && !message.fromMe && sameId(message.ticketId, activeTicketId)) {
        setNews((count) => count + 1);
      }
    },
    { enabled: open && !!activeTicketId },
  );

  // Made before the early return because both the waiting state and the full view need it: a slow
  // load can still be closed.
  const close = (
    <IconButton className={styles.close} aria-label="Fechar histórico" onClick={onClose}>
      <CloseIcon />
    </IconButton>
  );
  // All hooks stand above this return, since React needs them called in the same order on each
  // render.
  if (!view.shown) {
    return (
      <div className={styles.waiting}>
        {close}
        <CircularProgress aria-label="Carregando histórico" />
      </div>
    );
  }

  const { history } = view.shown;
  // Lists that the history leaves out count as empty, so their tabs show "(0)".
  const { ticket, files = [], calls = [], audit = [] } = history;
  // An explicit `canListen` from the caller wins, even when it is false; only a missing one falls
  // back to the user's own rights.
  const canListen = props.canListen ?? mayListen(user);
  // The header and side panel both switch tickets through this, so the text typed for one
  // conversation isn't carried into the next. The chosen tab stays.
  const showTicket = (id: number) => {
    setTyped("");
    view.showTicket(id);
  };
  const tabs: { key: HistoryTab; label: string }[] = [
    { key: "conversation", label: "Conversa" },
    { key: "files", label: `Arquivos (${files.length})` },
    { key: "calls", label: `Ligações (${calls.length})` },
    { key: "audit", label: `Auditoria (${audit.length})` },
  ];
  return (
    <>
      {close}
      <HistoryHeader
        {...props}
        view={view}
        history={history}
        onTicket={showTicket}
        onRecordings={() => setTab("calls")}
      />
      {news > 0 && (
        <div className={styles.news} role="status">
          {news} nova(s) mensagem(ns) no atendimento atual — feche o histórico para ver.
        </div>
      )}
      <HistorySummaryStrip ticket={ticket} />
      <div className={styles.body}>
        <div className={styles.main}>
          <TabBar tabs={tabs} value={tab} onChange={setTab} group="history" className={styles.tabs} />
          {/* The conversation stays where it is being read while another tab is looked at. */}
          <TabPanel value={tab} name="conversation" group="history" keep className={styles.conversation}>
            <HistoryConversation
              view={view}
              shown={view.shown}
              typed={typed}
              onType={setTyped}
              canListen={canListen}
            />
          </TabPanel>
          <TabPanel value={tab} name="files" group="history" className={styles.panel}>
            <HistoryFiles
              ticketId={ticket.id}
              files={files}
              onAudios={props.canPdf ? props.onAudios : undefined}
            />
          </TabPanel>
          <TabPanel value={tab} name="calls" group="history" className={styles.panel}>
            <HistoryCalls calls={calls} canListen={canListen} />
          </TabPanel>
          <TabPanel value={tab} name="audit" group="history" className={styles.panel}>
            <HistoryAudit audit={audit} />
          </TabPanel>
        </div>
        <HistorySidePanel history={history} onTicket={showTicket} onTab={setTab} />
      </div>
    </>
  );
}
