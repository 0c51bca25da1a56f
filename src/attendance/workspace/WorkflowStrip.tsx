import AddIcon from "@mui/icons-material/Add";
import AnalyticsIcon from "@mui/icons-material/InsightsOutlined";
import SyncIcon from "@mui/icons-material/Sync";
import FiltersIcon from "@mui/icons-material/Tune";
import Button from "@mui/material/Button";
import type { ReactNode } from "react";
import styles from "./WorkflowStrip.module.css";

interface Props {
  /** The stages. */
  children: ReactNode;
  groups: boolean;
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
  const { children, groups, syncing, filtersOpen, onSync, onNewTicket, onToggleFilters, onAnalytics } = props;
  return (
    <div className={styles.strip}>
      {children}
      <div className={styles.actions}>
        {onAnalytics && (
          <Button
            color="inherit"
            startIcon={<AnalyticsIcon />}
            aria-label="Abrir painel de atendimento"
            onClick={onAnalytics}
          >
            Visão analítica
          </Button>
        )}
        <Button
          color="inherit"
          startIcon={<FiltersIcon />}
          title="Filas, etiquetas, atendentes e mostrar todos"
          aria-expanded={groups || filtersOpen}
          // Among the groups the filters always stand open.
          disabled={groups}
          onClick={onToggleFilters}
        >
          Filtros
        </Button>
        {groups ? (
          <Button variant="contained" startIcon={<SyncIcon />} disabled={syncing} onClick={onSync}>
            Sincronizar grupos
          </Button>
        ) : (
          <Button variant="contained" startIcon={<AddIcon />} disabled={syncing} onClick={onNewTicket}>
            Novo atendimento
          </Button>
        )}
      </div>
    </div>
  );
}
