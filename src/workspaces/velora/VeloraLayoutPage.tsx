/*
 * Builds the whole attendance page in two layouts chosen by screen width: on a desktop a rail, the
 * list and the conversation side by side, on a phone one screen with a bottom bar and the
 * conversation laid over it. The section and the open ticket come from `useWorkspaceSection`, and
 * its `goTo` is what the section buttons of both layouts call. Counts are read once here and
 * passed down, while the mounted list reports its own unread total back up. State is held above
 * the split, so both layouts share it.
 */
import ChatIcon from "@mui/icons-material/ForumOutlined";
import HomeIcon from "@mui/icons-material/HomeOutlined";
import PendingIcon from "@mui/icons-material/HourglassEmptyOutlined";
import OpenIcon from "@mui/icons-material/SupportAgentOutlined";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useState } from "react";
import { useNavigate } from "react-router";
import { useListFocus } from "../../attendance/shell/useListFocus";
import { useOpenRow } from "../../attendance/tickets/useOpenRow";
import { useLocalStorage } from "../../core/browser/useLocalStorage";
import kit from "../../core/kit/show/pageKit.module.css";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { QuickBroadcastPanel } from "../broadcast/lazyBroadcast";
import { MobileBottomBar } from "../MobileBottomBar";
import { NewConversation } from "../NewConversation";
import { ConversationPane } from "../pane/ConversationPane";
import palette from "../rarePalette.module.css";
import { listSectionOf, sectionSlugs, userCanBroadcast, type WorkspaceSection } from "../sections";
import { useAboveKeyboard } from "../usableWidth";
import { useFullSystem } from "../useFullSystem";
import { usePhoneHome } from "../usePhoneHome";
import { type SectionCounts, useSectionCounts } from "../useSectionCounts";
import { useWorkspaceSection } from "../useWorkspaceSection";
import { type ClientPanelState, closedPanel } from "./clientPanel";
import { MobileHome } from "./MobileHome";
import { VeloraConversationList } from "./VeloraConversationList";
import styles from "./VeloraLayoutPage.module.css";
import { VeloraRail } from "./VeloraRail";
import { WorkspaceTopBar } from "./WorkspaceTopBar";

/**
 * The first item of each pair is also the key looked up in `counts`, so it has to be both a
 * section and a counted one.
 */
const shortcuts = [
  ["open", "Em atendimento"],
  ["pending", "Aguardando"],
  ["automation", "Automação"],
] as const;

interface NothingOpenProps {
  counts: SectionCounts;
  onSection: (section: WorkspaceSection) => void;
}

/**
 * Fills the conversation's place on the desktop while no ticket is open. A shortcut is left out
 * only while its count is undefined; a count of 0 is still shown as a button.
 */
const NothingOpen = ({ counts, onSection }: NothingOpenProps) => (
  <section className={styles.empty}>
    <span className={kit.iconTile} data-large>
      <ChatIcon fontSize="large" />
    </span>
    <h2>Nenhum atendimento selecionado</h2>
    <p>Selecione uma conversa ao lado para iniciar o atendimento.</p>
    <div className={styles.shortcuts}>
      {shortcuts.map(
        ([section, label]) =>
          counts[section] !== undefined && (
            <button
              key={section}
              type="button"
              aria-label={`${label}: ${counts[section]}`}
              onClick={() => onSection(section)}
            >
              <strong>{counts[section]}</strong>
              {label} ›
            </button>
          ),
      )}
    </div>
  </section>
);

/** The attendance with the customer beside the conversation; on a phone, that of almost every agent. */
export function VeloraLayoutPage() {
  const { user } = useSession();
  const navigate = useNavigate();
  const openFullSystem = useFullSystem();
  const openRow = useOpenRow();
  const { section, ticketId, listView, goTo, leaveConversation } = useWorkspaceSection("open");
  // `noSsr` makes the first render use the real width. Without it the hook would start with false,
  // and a phone would mount the desktop layout for a moment.
  const mobile = useMediaQuery("(max-width:960px)", { noSsr: true });
  const aboveKeyboard = useAboveKeyboard();
  // On a phone the hook gets undefined even when a ticket is open, so it learns of a ticket only
  // in the desktop layout.
  useListFocus(mobile ? undefined : ticketId);
  const { counts, counting } = useSectionCounts();
  // Undefined until a list reports for the first time, which lets the server's count stand in
  // below.
  const [listUnread, setListUnread] = useState<number>();
  const [creating, setCreating] = useState(false);
  const { home, goHome } = usePhoneHome(mobile);
  /** As the agent left it in this browser; open until somebody closes it. */
  const [stored, setStored] = useLocalStorage("velora.clientPanel", { open: true });
  // The tab is kept apart from the stored `open` flag: it is plain state, so a reload starts again
  // with the tab of `closedPanel`.
  const [tab, setTab] = useState(closedPanel.tab);
  /** Where it covers the conversation, it opens only when it is wanted. */
  const [coverPanel, setCoverPanel] = useState(closedPanel);
  // Chooses which state drives the client panel: from 1200px on the stored flag together with
  // `tab`, below that `coverPanel`, which starts closed and is not stored.
  const panelHasRoom = useMediaQuery("(min-width:1200px)", { noSsr: true });
  const canBroadcast = userCanBroadcast(user);
  const listSection = listSectionOf(section);
  // The section alone is not enough. Without the permission, an address that names the broadcast
  // section falls through to the conversation list for `listSection`.
  const broadcast = section === "broadcast" && canBroadcast;
  // Only a list that is there goes on counting.
  const counted = broadcast || (mobile && home) ? undefined : listUnread;
  // If the list reported 7 and the counts say 9, the figure is 7 while the list is shown. On the
  // phone's home screen, or with the broadcast panel in its place, the last report is ignored and
  // it is 9.
  const unread = counted ?? counts.unread;

  const newRare = () => setCreating(true);
  // One element serves both layouts. It mounts only where it is placed, so on a phone's home
  // screen neither the list nor the broadcast panel runs. The `in` check covers sections that have
  // no entry in `counts`; they pass undefined, and the list falls back on its own number.
  const list = broadcast ? (
    <QuickBroadcastPanel mobile={mobile} onClose={() => goTo("open")} />
  ) : (
    <VeloraConversationList
      section={listSection}
      mobile={mobile}
      onNewRare={newRare}
      onUnreadTotal={setListUnread}
      count={listSection in counts ? counts[listSection as keyof SectionCounts] : undefined}
    />
  );
  // Placed in both layouts and opened through `creating`, which the list and the phone's home
  // screen set by way of `newRare`.
  const dialog = <NewConversation open={creating} onClose={() => setCreating(false)} />;

  // All hooks are called above this early return, so their order stays the same when the width
  // crosses the limit. What follows it are plain helpers for the phone.
  if (!mobile) {
    return (
      <div className={`${palette.rarePalette} ${styles.page}`}>
        <VeloraRail
          section={section}
          onSection={goTo}
          counts={counts}
          unreadTotal={unread}
          canBroadcast={canBroadcast}
          isAdmin={user.profile === "admin"}
        />
        <div className={styles.main}>
          <WorkspaceTopBar />
          <div className={styles.columns}>
            {list}
            {ticketId ? (
              <ConversationPane
                key={ticketId}
                uuid={ticketId}
                view={listView}
                variant="velora"
                clientPanel={panelHasRoom ? { open: stored.open, tab } : coverPanel}
                onClientPanel={(next: ClientPanelState) => {
                  // Without room, the change stays in `coverPanel` and leaves the stored choice
                  // untouched, so closing the panel on a narrow window does not close it on a wide
                  // one.
                  if (!panelHasRoom) return setCoverPanel(next);
                  // Storage is written only when the panel opens or closes. Switching tabs with
                  // the panel open changes `tab` alone.
                  if (next.open !== stored.open) setStored({ open: next.open });
                  setTab(next.tab);
                }}
              />
            ) : (
              <NothingOpen counts={counts} onSection={goTo} />
            )}
          </div>
        </div>
        {dialog}
      </div>
    );
  }

  // The section keeps its value while the home screen is shown, so `!home` is needed; otherwise
  // "Painel" and a section could both be marked active.
  const item = (key: WorkspaceSection, label: string, icon: typeof HomeIcon) => ({
    key,
    label,
    icon,
    active: !home && section === key,
    onClick: () => goTo(key),
  });
  // For the "more" menu, whose entries carry neither an icon nor an active mark.
  const entry = (key: WorkspaceSection, label: string) => ({ key, label, onClick: () => goTo(key) });
  // For pages outside the sections. The address doubles as the key, so two entries must not share
  // one.
  const leadsTo = (label: string, address: string) => ({
    key: address,
    label,
    onClick: () => navigate(address),
  });

  // An open ticket is added before the lower screen and does not replace it. `inert` takes that
  // screen out of focus and clicks meanwhile, and `key={ticketId}` mounts a fresh pane for another
  // ticket, so no state carries over between conversations.
  return (
    <div className={`${palette.rarePalette} ${styles.page}`} style={aboveKeyboard}>
      {ticketId && (
        <ConversationPane
          key={ticketId}
          uuid={ticketId}
          view={listView}
          variant="velora"
          mobile
          onBack={leaveConversation}
        />
      )}
      {/* Out of sight it keeps its rows and the reader's place among them. */}
      <div className={styles.below} data-covered={Boolean(ticketId) || undefined} inert={Boolean(ticketId)}>
        <WorkspaceTopBar mobile />
        {home ? (
          <MobileHome
            counts={counts}
            counting={counting}
            unreadTotal={unread}
            onSection={goTo}
            onOpenTicket={(ticket) =>
              openRow(ticket, paths.attendanceView(sectionSlugs.pending, ticket.uuid))
            }
            onNewRare={newRare}
            onBroadcast={canBroadcast ? () => goTo("broadcast") : undefined}
          />
        ) : (
          list
        )}
        <MobileBottomBar
          items={[
            {
              key: "home",
              label: "Painel",
              icon: HomeIcon,
              active: home,
              onClick: goHome,
            },
            { ...item("pending", "Aguardando", PendingIcon), count: counts.pending, alert: true },
            { ...item("open", "Atendendo", OpenIcon), count: counts.open },
            { ...item("chats", "Todas", ChatIcon), count: unread, alert: true },
          ]}
          more={[
            entry("automation", "Automação"),
            entry("groups", "Grupos"),
            entry("closed", "Arquivadas (finalizados)"),
            { ...entry("broadcast", "Nova transmissão"), hidden: !canBroadcast },
            leadsTo("Contatos", paths.contacts),
            leadsTo("Chamadas", paths.telephony()),
            leadsTo("Relatórios", paths.reports()),
            {
              key: "system",
              label: "Versão completa do sistema",
              onClick: openFullSystem,
            },
          ]}
        />
      </div>
      {dialog}
    </div>
  );
}
