/*
 * Draws the filter form of the detailed report and holds no filter state of its own. Each field
 * hands its new value to change, which merges it into the filters from the props and passes the
 * whole object up through onChange. The choice of users takes a detour through
 * applyUsersFilterRule, which may turn it down. Submitting applies the filters, while the export
 * button calls onExport directly.
 */
import SaveAltIcon from "@mui/icons-material/SaveAlt";
import Button from "@mui/material/Button";
import Tooltip from "@mui/material/Tooltip";
import { ContactChoice } from "../../administration/contacts/ContactChoice";
import { QueueSelect } from "../../administration/users/QueueSelect";
import { listUserNames } from "../../administration/users/userService";
import { useWhatsAppsContext } from "../../channels/connections/WhatsAppsContext";
import { useChoices } from "../../core/data/useChoices";
import { toastError } from "../../core/http/toastError";
import { t, textsOf } from "../../core/i18n/t";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { unreadChoices } from "../../core/kit/form/unreadChoices";
import { PeriodFields } from "../../core/kit/period/PeriodFields";
import { useSession } from "../../core/session/AuthContext";
import { MultiChoice } from "../MultiChoice";
import styles from "./DetailedTicketReport.module.css";
import { applyUsersFilterRule, type DetailedFilters } from "./detailedFilters";

interface Props {
  filters: DetailedFilters;
  /**
   * Gets the complete filters, not just the changed field.
   */
  onChange: (filters: DetailedFilters) => void;
  onApply: () => void;
  /**
   * The export button doesn't go through the form's submit, so its click handler calls
   * reportValidity itself; with an invalid field the browser shows its message and no export
   * starts.
   */
  onExport: () => void;
  exporting: boolean;
}

const search = textsOf("tickets.search");

export function DetailedReportFilters({ filters, onChange, onApply, onExport, exporting }: Props) {
  const { user } = useSession();
  // The connections come from a context, not from useChoices, so their state is put together by
  // hand for unreadChoices: the first connection stands for the data, which makes an empty list
  // count as none, and a false failed becomes undefined.
  const { whatsApps, loading, failed, reload } = useWhatsAppsContext();
  const users = useChoices("user", "users", listUserNames);
  // Merges into the filters of the current render, so two calls within one event would lose the
  // first one's fields; fields that belong together must go in a single call.
  const change = (fields: Partial<DetailedFilters>) => onChange({ ...filters, ...fields });
  // Groups are chosen among the statuses and travel in the same list, under the id "group".
  const statuses = [
    ...(["open", "closed", "pending"] as const).map((id) => ({
      id,
      name: search(`filterConectionsOptions.${id}`),
    })),
    { id: "group", name: "Grupos" },
  ];
  const chooseUsers = (ids: number[]) => {
    // The refused flag is split off so that it doesn't end up in the filters.
    const { refused, ...allowed } = applyUsersFilterRule(user, ids, filters);
    if (refused) toastError("Você não tem permissão para filtrar tickets de outros usuários");
    // Runs after a refusal too: the field then keeps the last allowed choice, while the ids to ask
    // for fall back to what the user may see. An agent 7 who picks 7 and 9 is left with 7.
    change(allowed);
  };
  return (
    <form
      role="search"
      className={styles.filters}
      onSubmit={(event) => {
        // Otherwise the browser would send the form itself and load the page anew.
        event.preventDefault();
        onApply();
      }}
    >
      <ContactChoice value={filters.contactId} onChange={(contactId) => change({ contactId })} />
      <MultiChoice
        label={search("filterConnections")}
        options={whatsApps}
        loading={loading}
        unread={unreadChoices({ data: whatsApps[0], error: failed || undefined, reload })}
        value={filters.whatsappIds}
        onChange={(whatsappIds) => change({ whatsappIds })}
      />
      <MultiChoice
        label="Filtro por Status"
        options={statuses}
        value={filters.statuses}
        onChange={(next) => change({ statuses: next })}
      />
      <MultiChoice
        label="Filtro por Users"
        options={users.data ?? []}
        loading={users.loading}
        unread={unreadChoices(users)}
        value={filters.chosenUsers}
        onChange={chooseUsers}
      />
      <QueueSelect selectedQueueIds={filters.queueIds} onChange={(queueIds) => change({ queueIds })} />
      <PeriodFields period={filters} onChange={change} labels={["Data Inicial", "Data Final"]} />
      <div className={styles.buttons}>
        <Tooltip title="Exportar para Excel">
          <IconButtonWithSpinner
            aria-label="Exportar para Excel"
            loading={exporting}
            onClick={({ currentTarget }) => currentTarget.form?.reportValidity() && onExport()}
          >
            <SaveAltIcon />
          </IconButtonWithSpinner>
        </Tooltip>
        <Button type="submit" variant="contained">
          {t("reports.buttons.filter")}
        </Button>
      </div>
    </form>
  );
}
