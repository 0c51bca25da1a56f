/*
 * Puts the messenger-like workspace together. A wide screen shows the rail, the list and beside it
 * the conversation or a welcome; a phone shows either the list with a bottom bar or the
 * conversation alone. The section and ticketId from useWorkspaceSection decide what is drawn, and
 * rail, bar and list all change the section through goTo. The list reports its unread total up to
 * the page, which hands it on to the rail or the bar.
 */
import ChatsIcon from "@mui/icons-material/ChatOutlined";
import PendingIcon from "@mui/icons-material/HourglassEmptyOutlined";
import LockIcon from "@mui/icons-material/LockOutlined";
import AutomationIcon from "@mui/icons-material/SmartToyOutlined";
import OpenIcon from "@mui/icons-material/SupportAgentOutlined";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useState } from "react";
import { useListFocus } from "../../attendance/shell/useListFocus";
import { LogoMark } from "../../core/kit/show/LogoMark";
import { useSession } from "../../core/session/AuthContext";
import { QuickBroadcastPanel } from "../broadcast/lazyBroadcast";
import { MobileBottomBar } from "../MobileBottomBar";
import { NewConversation } from "../NewConversation";
import { ConversationPane } from "../pane/ConversationPane";
import palette from "../rarePalette.module.css";
import { listSectionOf, userCanBroadcast, type WorkspaceSection } from "../sections";
import { useAboveKeyboard } from "../usableWidth";
import { useFullSystem } from "../useFullSystem";
import { useSectionCounts } from "../useSectionCounts";
import { useWorkspaceSection } from "../useWorkspaceSection";
import { ConversationListPanel } from "./ConversationListPanel";
import styles from "./WhatsappLayoutPage.module.css";
import { WorkspaceRail } from "./WorkspaceRail";

/**
 * Fills the place of the conversation on a wide screen while none is chosen. A phone doesn't draw
 * it, as the list takes the whole screen there.
 */
function Welcome() {
  return (
    <section className={styles.welcome}>
      <LogoMark size={120} title="VeloraRare" />
      <h2>VeloraRare Atendimento</h2>
      <p>
        Escolha uma conversa à esquerda para responder, enviar fatura, Pix e boleto.
        <br />
        As mensagens chegam aqui em tempo real, de todos os seus canais.
      </p>
      <small>
        <LockIcon fontSize="inherit" /> Atendimento protegido por empresa e por permissão de acesso.
      </small>
    </section>
  );
}

/** The attendance for people who know messengers. */
export function WhatsappLayoutPage() {
  const { user } = useSession();
  const openFullSystem = useFullSystem();
  const { section, ticketId, listView, goTo, leaveConversation } = useWorkspaceSection("chats");
  // With noSsr the query is answered in the first render already. Without it the first pass would
  // take a phone for a wide screen and mount the rail for a moment.
  const mobile = useMediaQuery("(max-width:960px)", { noSsr: true });
  const aboveKeyboard = useAboveKeyboard();
  // A phone passes no ticket, because its list isn't on screen while a conversation is open.
  useListFocus(mobile ? undefined : ticketId);
  const { counts } = useSectionCounts();
  // Undefined until the list has reported, and until then counts.unread stands in. A reported 0 is
  // a real total and is kept: with 0 from the list and 5 in the counts, 0 is shown.
  const [listUnread, setListUnread] = useState<number>();
  const [creating, setCreating] = useState(false);
  const canBroadcast = userCanBroadcast(user);
  // The section alone isn't enough: somebody who may not broadcast but lands on "broadcast" gets a
  // conversation list instead, for the section that listSectionOf gives.
  const broadcast = section === "broadcast" && canBroadcast;
  // Only a list that is there goes on counting.
  const unreadTotal = (broadcast ? undefined : listUnread) ?? counts.unread;

  const list = broadcast ? (
    <QuickBroadcastPanel mobile={mobile} onClose={() => goTo("chats")} />
  ) : (
    <ConversationListPanel
      section={listSectionOf(section)}
      mobile={mobile}
      canBroadcast={canBroadcast}
      onNewRare={() => setCreating(true)}
      onUnreadTotal={setListUnread}
      onSection={goTo}
    />
  );
  // The key makes React mount a new pane for each ticket, so that no local state of one
  // conversation is carried into the next. Without a ticketId this is falsy, and the layout below
  // chooses by that.
  const pane = ticketId && (
    <ConversationPane
      key={ticketId}
      uuid={ticketId}
      view={listView}
      mobile={mobile}
      onBack={leaveConversation}
    />
  );
  // The part the four main entries of the bottom bar share; each adds its own count, and some an
  // alert, after spreading it.
  const item = (key: WorkspaceSection, label: string, icon: typeof ChatsIcon) => ({
    key,
    label,
    icon,
    active: section === key,
    onClick: () => goTo(key),
  });

  return (
    <div
      className={`${palette.rarePalette} ${styles.page}`}
      data-mobile={mobile || undefined}
      style={mobile ? aboveKeyboard : undefined}
    >
      {!mobile && (
        <WorkspaceRail
          section={section}
          onSection={goTo}
          unreadTotal={unreadTotal}
          counts={counts}
          canBroadcast={canBroadcast}
        />
      )}
      {!(mobile && pane) && list}
      {pane || (!mobile && <Welcome />)}
      {mobile && !pane && (
        <MobileBottomBar
          items={[
            { ...item("chats", "Conversas", ChatsIcon), count: unreadTotal, alert: true },
            { ...item("open", "Atendendo", OpenIcon), count: counts.open },
            { ...item("pending", "Aguardando", PendingIcon), count: counts.pending, alert: true },
            { ...item("automation", "Automação", AutomationIcon), count: counts.automation },
          ]}
          more={[
            { key: "groups", label: "Grupos", onClick: () => goTo("groups") },
            { key: "closed", label: "Arquivadas (finalizados)", onClick: () => goTo("closed") },
            {
              key: "broadcast",
              label: "Nova transmissão",
              hidden: !canBroadcast,
              onClick: () => goTo("broadcast"),
            },
            {
              key: "system",
              label: "Versão completa do sistema",
              onClick: openFullSystem,
            },
          ]}
        />
      )}
      <NewConversation open={creating} onClose={() => setCreating(false)} />
    </div>
  );
}
