/*
 * Composes the phone's home screen: a warning about disconnected channels, four count cards, the
 * waiting customers, the team and an actions menu. Counts and navigation come in through props,
 * while the connections are read here through a hook. The cards and the waiting list lead to
 * sections through `onSection`. The channels dialog is the one piece of state kept here, and both
 * the warning and a menu entry open it.
 */
import ChevronIcon from "@mui/icons-material/ChevronRight";
import PendingIcon from "@mui/icons-material/HourglassEmptyOutlined";
import ExpandIcon from "@mui/icons-material/KeyboardArrowDown";
import UnreadIcon from "@mui/icons-material/MarkChatUnreadOutlined";
import AutomationIcon from "@mui/icons-material/SmartToyOutlined";
import OpenIcon from "@mui/icons-material/SupportAgentOutlined";
import WarningIcon from "@mui/icons-material/WarningAmber";
import Button from "@mui/material/Button";
import { useState } from "react";
import type { Ticket } from "../../attendance/tickets/ticket";
import { ActionMenu } from "../../core/kit/show/ActionMenu";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { useMenu } from "../../core/kit/show/useMenu";
import type { WorkspaceSection } from "../sections";
import { useKnownConnections } from "../useKnownConnections";
import type { Counting, SectionCounts } from "../useSectionCounts";
import { ChannelsDialog } from "./ChannelsDialog";
import { HomeTeam } from "./HomeTeam";
import { HomeWaiting } from "./HomeWaiting";
import { channelSummary, isConnectionOnline } from "./homeRules";
import styles from "./MobileHome.module.css";

/**
 * The two optional callbacks also decide what the menu offers: without `onNewRare` or
 * `onBroadcast` the matching entry is left out.
 */
interface Props {
  counts: SectionCounts;
  counting: Counting;
  unreadTotal: number | undefined;
  onSection: (section: WorkspaceSection) => void;
  onOpenTicket: (ticket: Ticket) => void;
  onNewRare?: () => void;
  onBroadcast?: () => void;
}

/** The day's attendance at a glance, on a phone. */
export function MobileHome(props: Props) {
  const { counts, counting, unreadTotal, onSection, onNewRare, onBroadcast } = props;
  const connections = useKnownConnections();
  // One hook yields two sets of props that belong together: the first is spread on the "Ações"
  // button, the second on the `ActionMenu` at the end of the tree.
  const [button, menu] = useMenu();
  const [channelsOpen, setChannelsOpen] = useState(false);
  // While the connections are unknown the list counts as empty, so no warning appears before there
  // is something to judge.
  const offline = (connections ?? []).filter((connection) => !isConnectionOnline(connection));
  // Stands in only for a missing value: an ellipsis as long as counting has not failed, a dash
  // once it has. A real 0 is shown as 0, because the cards use `??` and not `||`.
  const uncounted = counting.error === undefined ? "…" : "—";
  // The tones of "Em espera" and "Não lidas" follow their counts: 0 and undefined both give
  // "neutral", and from 1 on they turn to "warning" and "alert". `as const` keeps each `section` a
  // literal type, which `onSection` needs in order to accept it.
  const cards = [
    { label: "Em andamento", value: counts.open, section: "open", tone: "primary", Icon: OpenIcon },
    {
      label: "Em espera",
      value: counts.pending,
      section: "pending",
      tone: counts.pending ? "warning" : "neutral",
      Icon: PendingIcon,
    },
    {
      label: "Automação",
      value: counts.automation,
      section: "automation",
      tone: "neutral",
      Icon: AutomationIcon,
    },
    {
      label: "Não lidas",
      value: unreadTotal,
      section: "chats",
      tone: unreadTotal ? "alert" : "neutral",
      Icon: UnreadIcon,
    },
  ] as const;

  // The warning names the first offline channel and counts the rest: with three offline it reads
  // the first name followed by "e mais 2", with one the suffix is gone. Its label for screen
  // readers gives the full number, 3.
  return (
    <div className={styles.home}>
      {offline[0] && (
        <button
          type="button"
          className={styles.alert}
          aria-label={`${offline.length} canal(is) desconectado(s): ver canais`}
          onClick={() => setChannelsOpen(true)}
        >
          <WarningIcon />
          <span>
            <strong>{offline[0].name}</strong> desconectado
            {offline.length > 1 && ` e mais ${offline.length - 1}`}
          </span>
          Ver <ChevronIcon fontSize="small" />
        </button>
      )}
      <section aria-label="Atendimentos">
        <header className={styles.heading}>
          <h2>Atendimentos</h2>
          <Button size="small" variant="outlined" endIcon={<ExpandIcon />} {...button}>
            Ações
          </Button>
        </header>
        <div className={styles.cards}>
          {cards.map(({ label, value, section, tone, Icon }) => (
            <button
              key={label}
              type="button"
              className={styles.card}
              data-tone={tone}
              aria-label={`${label}: ${value ?? uncounted}`}
              onClick={() => onSection(section)}
            >
              <span className={styles.icon}>
                <Icon />
              </span>
              <span>{label}</span>
              <strong>{value ?? uncounted}</strong>
            </button>
          ))}
        </div>
        <LoadNotice of={counting} unread="Não foi possível contar os atendimentos." />
      </section>
      <HomeWaiting
        pending={counts.pending}
        onAll={() => onSection("pending")}
        onOpenTicket={props.onOpenTicket}
      />
      <HomeTeam />
      <ActionMenu
        {...menu}
        entries={[
          ...(onNewRare ? [{ label: "Nova conversa", onClick: onNewRare }] : []),
          { label: channelSummary(connections), onClick: () => setChannelsOpen(true) },
          ...(onBroadcast ? [{ label: "Nova transmissão", onClick: onBroadcast }] : []),
        ]}
      />
      <ChannelsDialog open={channelsOpen} onClose={() => setChannelsOpen(false)} />
    </div>
  );
}
