/*
 * Shows when the ERP's data was last updated, how its synchronisation stands and, for those who
 * may manage it, a button that asks for a new one. `erpSyncState` turns the status, the busy flag
 * and the known time into one state, which feeds the badge, the failure line and the button's
 * spinner alike, so the three can't contradict each other.
 */
import Refresh from "@mui/icons-material/Refresh";
import { formatDateTime } from "../../format/dates";
import { ButtonWithSpinner } from "../form/ButtonWithSpinner";
import { erpSyncState } from "./erpSyncState";
import styles from "./pageKit.module.css";
import { StatusBadge } from "./StatusBadge";

export interface ErpSync {
  status?: string | null;
  finishedAt?: string | null;
  error?: unknown;
}

interface Props {
  providerName?: string | null;
  /** Null for one that never ran; undefined as long as nobody has read whether it did. */
  sync: ErpSync | null | undefined;
  /** The last known synchronisation, while `sync` has none that ended. */
  lastAt?: string | null;
  canManage?: boolean;
  busy?: boolean;
  onRefresh?: () => void;
}

/**
 * While `sync` is undefined the badge stays away unless something runs, as "Nunca sincronizado"
 * would claim what nobody has read yet. Null does show it.
 */
export function ErpSyncStatus({ providerName, sync, lastAt, canManage, busy, onRefresh }: Props) {
  // A run that hasn't ended has no `finishedAt`, so the time of the last known one stands in.
  const time = formatDateTime(sync?.finishedAt || lastAt, "");
  // A time from `lastAt` alone is enough for "Sincronizado", even with `sync` null.
  const state = erpSyncState({ status: sync?.status, busy, known: Boolean(time) });
  return (
    <div className={`${styles.surface} ${styles.syncBox}`}>
      <div>
        <div style={{ display: "flex", alignItems: "center", gap: 8 }}>
          <span>ERP: {providerName || "integrado"}</span>
          {(sync !== undefined || state.running) && <StatusBadge tone={state.tone}>{state.text}</StatusBadge>}
        </div>
        <div className={styles.secondary}>
          {time || sync === undefined ? `Última atualização: ${time || "—"}` : "Ainda sem dados do ERP"}
        </div>
        {state.failed && Boolean(sync?.error) && (
          <div className={styles.secondary}>Não foi possível atualizar os dados do ERP.</div>
        )}
      </div>
      {canManage && (
        <ButtonWithSpinner
          size="small"
          variant="outlined"
          startIcon={<Refresh />}
          loading={Boolean(state.running)}
          loadingPosition="start"
          onClick={onRefresh}
        >
          Atualizar agora
        </ButtonWithSpinner>
      )}
    </div>
  );
}
