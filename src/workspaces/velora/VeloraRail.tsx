/*
 * Draws the vertical navigation of the desktop layout. Buttons for sections call `onSection` and
 * are marked when their section is the current one; the buttons further down leave for other pages
 * through the router. Both kinds go through `VeloraRailButton`, which adds the tooltip and the
 * count badge. The component keeps no state of its own: the current section, the counts and the
 * permissions all come from the parent.
 */
import ClosedIcon from "@mui/icons-material/ArchiveOutlined";
import ReportsIcon from "@mui/icons-material/BarChartOutlined";
import BroadcastIcon from "@mui/icons-material/CampaignOutlined";
import ContactsIcon from "@mui/icons-material/ContactsOutlined";
import ChatsIcon from "@mui/icons-material/ForumOutlined";
import GroupsIcon from "@mui/icons-material/GroupsOutlined";
import HomeIcon from "@mui/icons-material/HomeOutlined";
import PendingIcon from "@mui/icons-material/HourglassEmptyOutlined";
import CallsIcon from "@mui/icons-material/PhoneOutlined";
import SettingsIcon from "@mui/icons-material/SettingsOutlined";
import AutomationIcon from "@mui/icons-material/SmartToyOutlined";
import OpenIcon from "@mui/icons-material/SupportAgentOutlined";
import type SvgIcon from "@mui/material/SvgIcon";
import Tooltip from "@mui/material/Tooltip";
import { useNavigate } from "react-router";
import { ExitToDashboardButton } from "../../attendance/side/ExitToDashboardButton";
import { LogoMark } from "../../core/kit/show/LogoMark";
import { paths } from "../../core/routes/paths";
import { CountBadge } from "../CountBadge";
import type { WorkspaceSection } from "../sections";
import type { SectionCounts } from "../useSectionCounts";
import styles from "./VeloraRail.module.css";

/**
 * `active` and `count` are optional because the links to other pages have neither.
 */
interface ButtonProps {
  title: string;
  /**
   * The component itself, not an element; the button creates the icon from it.
   */
  icon: typeof SvgIcon;
  active?: boolean;
  count?: number;
  alert?: boolean;
  onClick: () => void;
}

/**
 * The tooltip adds the count, as in "Aguardando: 3", but a count of 0 or undefined leaves the bare
 * title. With `describeChild` the tooltip serves as a description, so the button keeps its
 * `aria-label` as its name and that name does not change with the numbers.
 */
function VeloraRailButton({ title, icon: Icon, active, count, alert = false, onClick }: ButtonProps) {
  return (
    <Tooltip
      title={count ? `${title}: ${count}` : title}
      placement="right"
      describeChild
      slotProps={{ tooltip: { className: styles.tooltip } }}
    >
      <button
        type="button"
        className={styles.button}
        aria-label={title}
        aria-current={active ? "page" : undefined}
        onClick={onClick}
      >
        <Icon />
        <CountBadge count={count} alert={alert} className={styles.badge} />
      </button>
    </Tooltip>
  );
}

/**
 * Only the section and its callback are required. Without counts the badges get undefined, and
 * without the two flags the buttons that depend on them are not drawn.
 */
interface Props {
  section: WorkspaceSection;
  onSection: (section: WorkspaceSection) => void;
  counts?: SectionCounts;
  /**
   * Shown on the button for all conversations; the caller works it out, so it does not come from
   * `counts` as the other badges do.
   */
  unreadTotal?: number;
  /**
   * Governs only whether the button is drawn. The page checks the permission again before it shows
   * the broadcast panel.
   */
  canBroadcast?: boolean;
  isAdmin?: boolean;
}

/** The sections of the attendance, and the ways to its neighbours. */
export function VeloraRail({
  section,
  onSection,
  counts = {},
  unreadTotal,
  canBroadcast = false,
  isAdmin = false,
}: Props) {
  const navigate = useNavigate();
  // Supplies the two props that must agree, the mark and the target. Spreading `to("pending")`
  // marks the button while `section` is "pending" and leads there on a click, so the two cannot
  // drift apart.
  const to = (target: WorkspaceSection) => ({
    active: section === target,
    onClick: () => onSection(target),
  });
  // Buttons that use `navigate` pass no `active`, so they never carry `aria-current`; the page
  // they lead to is not one of the sections compared here.
  return (
    <nav className={styles.rail} aria-label="Navegação do atendimento">
      <LogoMark size={36} title="Velora" />
      <ExitToDashboardButton variant="icon" icon={<HomeIcon />} title="Início" placement="right" />
      <hr />
      <VeloraRailButton title="Atendimentos" icon={OpenIcon} count={counts.open} {...to("open")} />
      <VeloraRailButton
        title="Aguardando"
        icon={PendingIcon}
        count={counts.pending}
        alert
        {...to("pending")}
      />
      <VeloraRailButton
        title="Automação"
        icon={AutomationIcon}
        count={counts.automation}
        {...to("automation")}
      />
      <VeloraRailButton
        title="Todas as conversas"
        icon={ChatsIcon}
        count={unreadTotal}
        alert
        {...to("chats")}
      />
      <VeloraRailButton title="Grupos" icon={GroupsIcon} {...to("groups")} />
      <VeloraRailButton title="Arquivadas (finalizados)" icon={ClosedIcon} {...to("closed")} />
      {canBroadcast && (
        <VeloraRailButton title="Nova transmissão" icon={BroadcastIcon} {...to("broadcast")} />
      )}
      <hr />
      <VeloraRailButton title="Contatos" icon={ContactsIcon} onClick={() => navigate(paths.contacts)} />
      <VeloraRailButton title="Chamadas" icon={CallsIcon} onClick={() => navigate(paths.telephony())} />
      <VeloraRailButton title="Relatórios" icon={ReportsIcon} onClick={() => navigate(paths.reports())} />
      <span className={styles.space} />
      {isAdmin && (
        <VeloraRailButton
          title="Configurações"
          icon={SettingsIcon}
          onClick={() => navigate(paths.settings)}
        />
      )}
    </nav>
  );
}
