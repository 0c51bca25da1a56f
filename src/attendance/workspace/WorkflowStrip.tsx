/*
 * Lays out a row with the stages passed in as children and, beside them, buttons for analytics,
 * filters and one main action. It holds no state: the flags decide which buttons appear and how
 * they look, and every click goes straight to a callback. The main action depends on groups, which
 * swaps starting a new conversation for syncing the groups.
 */
import AddIcon from "@mui/icons-material/Add";
import AnalyticsIcon from "@mui/icons-material/InsightsOutlined";
import SyncIcon from "@mui/icons-material/Sync";
import FiltersIcon from "@mui/icons-material/Tune";
import Button from "@mui/material/Button";
import type { ReactNode } from "react";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import filtersButton from "./filtersButton.module.css";
import styles from "./WorkflowStrip.module.css";

interface Props {
  /** Some filter hides conversations. */
  filtersOn: boolean;
  /** The stages. */
  children: ReactNode;
  /**
   * Besides swapping the main action, this locks the filters button and reports it as expanded,
   * whatever filtersOpen says.
   */
  groups: boolean;
  /**
   * Shows as a spinner on the sync button among the groups; elsewhere it disables the button for a
   * new conversation.
   */
  syncing: boolean;
  filtersOpen: boolean;
  onSync: () => void;
  onNewTicket: () => void;
  onToggleFilters: () => void;
  /** Absent for whoever may not see the team's numbers. */
  onAnalytics?: () => void;
}

/** Under the top bar: the stages on the left, what can be done here on the right. */
export function WorkflowStrip(props: Props) {
  // filtersOn and filtersOpen are independent: filters can be active while their row is closed.
  // When filtersOn is false, data-on becomes undefined, so the attribute is left out altogether
  // instead of reading "false".
  const { children, groups, syncing, filtersOpen, filtersOn } = props;
  const { onSync, onNewTicket, onToggleFilters, onAnalytics } = props;
  return (
    <div className={styles.strip}>
      {children}
      <div className={styles.actions}>
        {onAnalytics && (
          <Button
            color="inherit"
            title="Visão analítica"
            aria-label="Abrir painel de atendimento"
            onClick={onAnalytics}
          >
            <AnalyticsIcon />
            <span className={styles.text}>Visão analítica</span>
          </Button>
        )}
        <Button
          color="inherit"
          title={filtersOn ? "Há filtros ativos" : "Filas, etiquetas, atendentes e mostrar todos"}
          aria-label="Filtros"
          className={filtersButton.button}
          data-on={filtersOn || undefined}
          aria-expanded={groups || filtersOpen}
          // Among the groups the filters always stand open.
          disabled={groups}
          onClick={onToggleFilters}
        >
          <FiltersIcon />
          <span className={styles.text}>Filtros</span>
        </Button>
        {groups ? (
          <ButtonWithSpinner
            variant="contained"
            startIcon={<SyncIcon />}
            loading={syncing}
            loadingPosition="start"
            onClick={onSync}
          >
            Sincronizar grupos
          </ButtonWithSpinner>
        ) : (
          <Button variant="contained" startIcon={<AddIcon />} disabled={syncing} onClick={onNewTicket}>
            Novo atendimento
          </Button>
        )}
      </div>
    </div>
  );
}
