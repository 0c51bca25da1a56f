/*
 * Builds the four main navigation entries from the current place, the counts and the two
 * callbacks. Nothing is kept between calls, so callers must build them again whenever the place or
 * a count changes. Three entries lead to a place through go; the alerts entry opens something over
 * the page instead.
 */
import FinishedIcon from "@mui/icons-material/CheckCircleOutlineOutlined";
import ConversationsIcon from "@mui/icons-material/ForumOutlined";
import GroupsIcon from "@mui/icons-material/GroupsOutlined";
import AlertsIcon from "@mui/icons-material/NotificationsNoneOutlined";
import type SvgIcon from "@mui/material/SvgIcon";
import type { WorkspaceCounts } from "./workspaceCounts";
import { groupsPlace, startingPlace, type WorkspacePlace } from "./workspacePlace";

export interface NavigationEntry {
  label: string;
  Icon: typeof SvgIcon;
  active: boolean;
  /** How many things wait behind it, when somebody has counted them. */
  count?: number;
  onClick: () => void;
}

interface Sources {
  place: WorkspacePlace;
  counts: WorkspaceCounts;
  alertsOpen: boolean;
  go: (place: WorkspacePlace) => void;
  openAlerts: () => void;
}

/** The main ways of the attendance, as the top bar and the navigation column both offer them. */
export function navigationEntries({ place, counts, alertsOpen, go, openAlerts }: Sources) {
  const groups = place.mode === "groups";
  // Active for every contacts panel except the finished one, so it stays lit on "erro" too. It
  // carries no count.
  const conversations: NavigationEntry = {
    label: "Atendimentos",
    Icon: ConversationsIcon,
    active: !groups && place.key !== "finalizado",
    onClick: () => go(startingPlace),
  };
  const groupChats: NavigationEntry = {
    label: "Grupos",
    Icon: GroupsIcon,
    active: groups,
    count: counts.todos_grupos,
    onClick: () => go(groupsPlace),
  };
  const finished: NavigationEntry = {
    label: "Finalizados",
    Icon: FinishedIcon,
    active: place.key === "finalizado",
    count: counts.finalizado,
    onClick: () => go({ mode: "contacts", key: "finalizado" }),
  };
  // Its active state follows alertsOpen rather than the place, so it can be lit together with one
  // of the others.
  const alerts: NavigationEntry = {
    label: "Alertas",
    Icon: AlertsIcon,
    active: alertsOpen,
    count: counts.erro,
    onClick: openAlerts,
  };
  // Returned by name rather than as a list, so a caller can pick and order them itself.
  return { conversations, groupChats, finished, alerts };
}
