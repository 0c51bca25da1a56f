import ChatIcon from "@mui/icons-material/Chat";
import SystemUpdateAltOutlined from "@mui/icons-material/SystemUpdateAltOutlined";
import Badge from "@mui/material/Badge";
import { useEffect } from "react";
import { useNavigate } from "react-router";
import { isPlatformOwnerUser } from "../../attendance/access/ticketAccess";
import { isMutedGroupTicket, loadSoundPrefs } from "../../attendance/notifications/soundPreferences";
import { TicketListItem } from "../../attendance/tickets/TicketListItem";
import { TicketRowActions } from "../../attendance/tickets/TicketRowActions";
import { t } from "../../core/i18n/t";
import { useRowKeys } from "../../core/kit/page/useRowKeys";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { BarPopover } from "../frame/BarPopover";
import { askToNotify } from "./desktopNotices";
import styles from "./NotificationsPopover.module.css";
import { noticeSummary, type UpdateNotice } from "./updateNotices";
import { useMessageEvents } from "./useMessageEvents";
import { useUpdateNotices } from "./useUpdateNotices";

interface Props {
  volume: number | string;
  muteGroupSound?: boolean;
}

const NoticeSummary = ({ notice }: { notice: UpdateNotice }) => (
  <span className={styles.summary}>{noticeSummary(notice)}</span>
);

/** What waits for this agent: conversations with unread messages, and news of the platform. */
export function NotificationsPopover({ volume, muteGroupSound = false }: Props) {
  const { user } = useSession();
  const navigate = useNavigate();
  const unread = useMessageEvents(volume, muteGroupSound);
  const tickets = unread.tickets.filter((ticket) => !isMutedGroupTicket(ticket, muteGroupSound));
  const { loading, error, reload } = unread.reading;
  const { stop, listProps } = useRowKeys({ rows: tickets });
  const { notices, unseen, markSeen } = useUpdateNotices(user.id);

  useEffect(() => {
    // Some browsers refuse the question when no press leads to it.
    const ask = () => void askToNotify();
    window.addEventListener("click", ask, { capture: true, once: true });
    return () => window.removeEventListener("click", ask, { capture: true });
  }, []);
  useEffect(() => {
    void loadSoundPrefs();
  }, [user.id]);

  const openNotice = ({ id }: UpdateNotice, close: () => void) => {
    markSeen(id);
    if (!isPlatformOwnerUser(user)) return;
    close();
    navigate(paths.platformUpdates);
  };

  return (
    // The rows' own menus and dialogs stay when the popover closes.
    <TicketRowActions>
      <BarPopover
        label="Open Notifications"
        tooltip="Mensagens"
        icon={
          <Badge badgeContent={tickets.length + unseen.length} color="secondary">
            <ChatIcon />
          </Badge>
        }
        className={styles.paper}
      >
        {(close) => (
          <>
            {notices.length > 0 && (
              <section className={styles.notices}>
                <h2 className={styles.title}>Atualizações do sistema</h2>
                {notices.map((notice) => (
                  <RowBoundary key={notice.id} record={notice}>
                    <button
                      type="button"
                      className={styles.notice}
                      data-unseen={unseen.includes(notice)}
                      onClick={() => openNotice(notice, close)}
                    >
                      <SystemUpdateAltOutlined fontSize="small" />
                      <span>
                        <strong>{notice.title}</strong>
                        <NoticeSummary notice={notice} />
                      </span>
                    </button>
                  </RowBoundary>
                ))}
              </section>
            )}
            {tickets.length > 0 && <h2 className={styles.title}>Atendimentos</h2>}
            {/* biome-ignore lint/a11y/useKeyWithClickEvents: a row that is opened by keyboard clicks too */}
            <ul
              {...listProps}
              className={styles.rows}
              onClick={({ target }) => (target as Element).closest("a") && close()}
            >
              {tickets.map((ticket) => (
                <TicketListItem key={ticket.id} ticket={ticket} stop={ticket.id === stop} />
              ))}
            </ul>
            {error !== undefined && (
              <LoadFailure
                text="Não foi possível ler quais conversas têm mensagens novas."
                onRetry={reload}
              />
            )}
            {loading && tickets.length === 0 && <SkeletonRows rows={2} />}
            {tickets.length === 0 && notices.length === 0 && !loading && error === undefined && (
              <p className={styles.nothing}>{t("notifications.noTickets")}</p>
            )}
          </>
        )}
      </BarPopover>
    </TicketRowActions>
  );
}
