/*
 * Shows one ticket list beside the conversation that is open, with buttons to change between the
 * views. The address decides nearly everything: the route's ticketId chooses the conversation, and
 * the workspace place chooses the list. From that place one panel name and one view name are
 * derived, which then feed the query, the flags, the marked button and the way back. The search
 * and the other filters come from a shared hook and go to the list unchanged.
 */
import Back from "@mui/icons-material/ArrowBack";
import IconButton from "@mui/material/IconButton";
import { useLocation, useNavigate, useParams } from "react-router";
import { NoTicketSelected } from "../attendance/side/NoTicketSelected";
import { TicketScreen } from "../attendance/ticketScreen/TicketScreen";
import { TicketsList } from "../attendance/tickets/TicketsList";
import { listFlags } from "../attendance/workspace/conversationTabs";
import { useWorkspaceFilters } from "../attendance/workspace/useWorkspaceFilters";
import { useWorkspacePlace } from "../attendance/workspace/useWorkspacePlace";
import { WorkspaceSearch } from "../attendance/workspace/WorkspaceSearch";
import { groupsView, viewOfKey } from "../attendance/workspace/workflow";
import { panelQuery } from "../attendance/workspace/workspaceCounts";
import { paths } from "../core/routes/paths";
import styles from "./OneListWorkspace.module.css";
import { WorkspaceBar } from "./WorkspaceBar";

/**
 * The buttons appear in this order. Each view is used as part of an address and is also compared
 * with the view that is shown, so it has to match what viewOfKey gives.
 */
const views = [
  { view: "em-atendimento", label: "Em atendimento" },
  { view: "aguardando", label: "Aguardando" },
  { view: "automacao", label: "Automação" },
  { view: groupsView, label: "Grupos" },
];

/** The attendance with one list at a time. On a phone the open conversation takes the list's place. */
export function OneListWorkspace() {
  // Its presence alone sets the reading style, shows the back button and puts the ticket in the
  // place of the empty notice.
  const { ticketId } = useParams();
  const { pathname } = useLocation();
  const navigate = useNavigate();
  const { supervisor, search, setSearch, showAll, queueIds, tab } = useWorkspaceFilters();

  const { mode, key } = useWorkspacePlace().place;
  const groups = mode === "groups";
  // In groups mode the place's key is passed over for one fixed panel. The query and the flags
  // both take this name, so they speak of the same list.
  const panel = groups ? "todos_grupos" : key;
  // Also the key of the list: another view mounts a new list instead of carrying the rows and
  // state of the last one over.
  const shown = groups ? groupsView : viewOfKey(key);
  // Where the back button leads. Under the attendance address it returns to the view that is
  // shown, and from elsewhere to the tickets page.
  const listAddress = pathname.startsWith(paths.attendance) ? paths.attendanceView(shown) : paths.tickets();

  return (
    <div className={`${styles.workspace} ${ticketId ? styles.reading : ""}`}>
      <section className={styles.list} aria-label="Conversas">
        <WorkspaceBar />
        <div className={styles.search}>
          <WorkspaceSearch value={search} groups={groups} disabled={false} onChange={setSearch} />
        </div>
        <nav className={styles.views} aria-label="Etapas">
          {views.map(({ view: name, label }) => (
            <button
              key={name}
              type="button"
              aria-current={name === shown ? "page" : undefined}
              className={name === shown ? styles.active : undefined}
              onClick={() => navigate(paths.attendanceView(name))}
            >
              {label}
            </button>
          ))}
        </nav>
        <div className={styles.tickets}>
          <TicketsList
            key={shown}
            {...panelQuery(panel, mode)}
            {...listFlags(panel, mode, tab, supervisor)}
            workflowRoute={shown}
            searchParam={search}
            showAll={showAll}
            selectedQueueIds={queueIds}
            isGroup={String(groups)}
          />
        </div>
      </section>
      <section className={styles.conversation} aria-label="Conversa aberta">
        {ticketId && (
          <IconButton
            className={styles.back}
            aria-label="Voltar para as conversas"
            onClick={() => navigate(listAddress)}
          >
            <Back />
          </IconButton>
        )}
        {ticketId ? <TicketScreen ticketKey={ticketId} /> : <NoTicketSelected />}
      </section>
    </div>
  );
}
