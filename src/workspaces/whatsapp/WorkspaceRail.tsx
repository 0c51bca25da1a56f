/*
 * Draws the upright navigation of the wide layout: the way out to the dashboard, a button for each
 * section, settings, and the agent's avatar, which opens a small dialog. The rail holds no section
 * of its own; it marks the one it is given and reports clicks through onSection. Counts and the
 * unread total come in from the page, and the buttons still work without them. Settings differs
 * from its neighbours in leaving for another route.
 */
import ClosedIcon from "@mui/icons-material/ArchiveOutlined";
import BroadcastIcon from "@mui/icons-material/CampaignOutlined";
import ChatsIcon from "@mui/icons-material/ChatOutlined";
import GroupsIcon from "@mui/icons-material/GroupsOutlined";
import PendingIcon from "@mui/icons-material/HourglassEmptyOutlined";
import SettingsIcon from "@mui/icons-material/SettingsOutlined";
import AutomationIcon from "@mui/icons-material/SmartToyOutlined";
import OpenIcon from "@mui/icons-material/SupportAgentOutlined";
import Popover from "@mui/material/Popover";
import type SvgIcon from "@mui/material/SvgIcon";
import Tooltip from "@mui/material/Tooltip";
import { useNavigate } from "react-router";
import { AttendanceLayoutMenu } from "../../attendance/interface/AttendanceLayoutMenu";
import { ExitToDashboardButton } from "../../attendance/side/ExitToDashboardButton";
import { userInitials } from "../../core/format/personName";
import { useMenu } from "../../core/kit/show/useMenu";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { CountBadge } from "../CountBadge";
import type { WorkspaceSection } from "../sections";
import type { SectionCounts } from "../useSectionCounts";
import styles from "./WorkspaceRail.module.css";

interface ButtonProps {
  title: string;
  icon: typeof SvgIcon;
  onClick: () => void;
  active?: boolean;
  /** Unread messages. */
  badge?: number;
  /**
   * Undefined leaves the tooltip as the bare title, while 0 is told, as in "Aguardando: 0".
   */
  count?: number;
}

/**
 * An unread badge goes before the count and brings its own style; a badge of 0 gives way to the
 * count. The tooltip speaks of the count alone, so "Conversas" with a badge of 5 shows the 5 on
 * the button and keeps a plain tooltip. The aria-label stays the title, and describeChild makes
 * the tooltip a description instead of replacing that name.
 */
function WorkspaceRailButton({ title, icon: Icon, onClick, active, badge, count }: ButtonProps) {
  return (
    <Tooltip title={count === undefined ? title : `${title}: ${count}`} placement="right" describeChild>
      <button
        type="button"
        className={styles.button}
        aria-label={title}
        aria-current={active ? "page" : undefined}
        onClick={onClick}
      >
        <Icon />
        <CountBadge count={badge || count} className={badge ? styles.unread : styles.count} />
      </button>
    </Tooltip>
  );
}

interface Props {
  section: WorkspaceSection;
  onSection: (section: WorkspaceSection) => void;
  /**
   * Left out or 0, "Conversas" has no unread badge.
   */
  unreadTotal?: number;
  counts?: SectionCounts;
  /**
   * Decides on the settings button as well as on the broadcast one.
   */
  canBroadcast?: boolean;
}

/** The sections beside the list, and what an agent needs of the system beyond them. */
export function WorkspaceRail({ section, onSection, unreadTotal, counts = {}, canBroadcast = false }: Props) {
  const { user } = useSession();
  const navigate = useNavigate();
  // Made for a menu, but used for a popover here. That is why aria-haspopup is written after the
  // spread of these props on the avatar button: placed before it, a value from the spread would
  // win over "dialog".
  const [button, menu] = useMenu();
  // Gives a section button its mark and its click in one spread, so the two can't name different
  // sections.
  const to = (target: WorkspaceSection) => ({
    active: section === target,
    onClick: () => onSection(target),
  });
  return (
    <nav className={styles.rail} aria-label="Navegação do atendimento">
      <ExitToDashboardButton variant="icon" placement="right" />
      <hr />
      <WorkspaceRailButton title="Em atendimento" icon={OpenIcon} count={counts.open} {...to("open")} />
      <WorkspaceRailButton title="Aguardando" icon={PendingIcon} count={counts.pending} {...to("pending")} />
      <WorkspaceRailButton
        title="Automação"
        icon={AutomationIcon}
        count={counts.automation}
        {...to("automation")}
      />
      <hr />
      <WorkspaceRailButton title="Conversas" icon={ChatsIcon} badge={unreadTotal} {...to("chats")} />
      <WorkspaceRailButton title="Comunidades — Grupos" icon={GroupsIcon} {...to("groups")} />
      <hr />
      <WorkspaceRailButton title="Arquivadas — Finalizados" icon={ClosedIcon} {...to("closed")} />
      {canBroadcast && (
        <WorkspaceRailButton title="Nova transmissão" icon={BroadcastIcon} {...to("broadcast")} />
      )}
      <span className={styles.space} />
      <div id="attendance-sound-slot" className={styles.slot} />
      {canBroadcast && (
        <WorkspaceRailButton
          title="Configurações"
          icon={SettingsIcon}
          onClick={() => navigate(paths.settings)}
        />
      )}
      <Tooltip title={user.name || "Perfil"} placement="right" describeChild>
        <button
          type="button"
          className={styles.avatar}
          aria-label="Perfil e modelo da tela"
          {...button}
          aria-haspopup="dialog"
        >
          {userInitials(user.name)}
        </button>
      </Tooltip>
      {/* No menu: it holds buttons, and Tab has to lead to them. */}
      <Popover
        {...menu}
        anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
        transformOrigin={{ vertical: "bottom", horizontal: "left" }}
        slotProps={{ paper: { className: styles.profile, role: "dialog", "aria-label": "Perfil" } }}
      >
        <h2>{user.name}</h2>
        <AttendanceLayoutMenu />
        <ExitToDashboardButton />
      </Popover>
    </nav>
  );
}
