/*
 * Puts together the search field and the controls that narrow the lists, and passes each change on
 * to the shared filters or the group choice. Contacts get the sort bar and, in the focused layout,
 * a button for the filter row; groups get GroupControls instead. The two sides meet in the search:
 * picking a scope or a group empties it, and while one group is chosen the field is disabled,
 * because StageList then searches by that group's number.
 */
import FiltersIcon from "@mui/icons-material/Tune";
import FormControlLabel from "@mui/material/FormControlLabel";
import IconButton from "@mui/material/IconButton";
import Skeleton from "@mui/material/Skeleton";
import Switch from "@mui/material/Switch";
import Tooltip from "@mui/material/Tooltip";
import { t } from "../../core/i18n/t";
import { lazyPanel } from "../../core/kit/show/lazyPanel";
import { useSession } from "../../core/session/AuthContext";
import { can } from "../../core/session/roles";
import { useAttendanceInterface } from "../interface/AttendanceInterfaceContext";
import { TicketsSortFilterBar } from "../tickets/TicketsSortFilterBar";
import filtersButton from "./filtersButton.module.css";
import type { GroupChoice } from "./useGroupChoice";
import type { WorkspaceFilters } from "./useWorkspaceFilters";
import styles from "./WorkspaceOptions.module.css";
import { WorkspaceSearch } from "./WorkspaceSearch";

/**
 * The import sits in a callback, so the code is not fetched until lazyPanel asks for it; the
 * skeleton holds the place until then.
 */
const GroupControls = lazyPanel(
  () => import("./GroupControls").then((module) => module.GroupControls),
  <Skeleton variant="rounded" height={34} />,
);
/**
 * The skeleton has the same 120 by 34 size as the finished select, which keeps the row from
 * jumping when it arrives.
 */
const TicketsQueueSelect = lazyPanel(
  () => import("./TicketsQueueSelect").then((module) => module.TicketsQueueSelect),
  <Skeleton variant="rounded" width={120} height={34} />,
);

interface Props {
  groups: boolean;
  filters: WorkspaceFilters;
  groupChoice: GroupChoice;
  /**
   * Decides alone whether the row with the switch and the queues is drawn, for groups as well as
   * contacts, so the caller must set it for both.
   */
  filtersShown: boolean;
  /**
   * Can only be called from the focused layout outside the groups, since no other case draws the
   * button here.
   */
  onToggleFilters: () => void;
}

/** The search and everything else that narrows the lists. */
export function WorkspaceOptions({ groups, filters, groupChoice, filtersShown, onToggleFilters }: Props) {
  // The profile decides whether the switch for showing everybody's conversations is offered; the
  // queue select below needs no such right.
  const { user } = useSession();
  const { effectiveLayout } = useAttendanceInterface().state;
  const { search, setSearch, showAll, setShowAll, queues, queueIds, setQueueIds } = filters;
  const filtersLabel = t("attendanceInterface.filters");
  return (
    <div className={styles.options}>
      <div className={styles.search}>
        <WorkspaceSearch
          value={search}
          groups={groups}
          disabled={groups && groupChoice.scope === "specific"}
          onChange={setSearch}
        />
        {!groups && <TicketsSortFilterBar compact />}
        {!groups && effectiveLayout === "focused" && (
          <Tooltip title={filtersLabel}>
            <IconButton
              size="small"
              aria-label={filtersLabel}
              aria-expanded={filtersShown}
              className={filtersButton.button}
              data-on={filters.narrowed || undefined}
              onClick={onToggleFilters}
            >
              <FiltersIcon fontSize="small" />
            </IconButton>
          </Tooltip>
        )}
      </div>
      {groups && <GroupControls choice={groupChoice} onChange={() => setSearch("")} />}
      {filtersShown && (
        <div className={styles.filters}>
          {can(user.profile, "tickets-manager:showall") && (
            <FormControlLabel
              label={t("tickets.buttons.showAll")}
              className={styles.showAll}
              control={
                <Switch
                  size="small"
                  name="showAllTickets"
                  checked={showAll}
                  onChange={(_event, checked) => setShowAll(checked)}
                />
              }
            />
          )}
          <TicketsQueueSelect userQueues={queues} selectedQueueIds={queueIds} onChange={setQueueIds} />
        </div>
      )}
    </div>
  );
}
