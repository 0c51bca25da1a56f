import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useSave } from "../../core/data/useSave";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";
import { DataTable } from "../DataTable";
import { healthLevel } from "../health/platformHealth";
import styles from "../platform.module.css";
import {
  cleanDocker,
  type DockerStorageReport,
  mayManageStorage,
  saveDiskAlerts,
  standardAlerts,
} from "./capacity";

interface Props {
  storage: DockerStorageReport | undefined;
  /** The report has to be read again. */
  onChanged: () => void;
}

const dockerTypeLabels: Partial<Record<string, string>> = {
  Images: "Imagens",
  "Local Volumes": "Volumes (nunca limpos)",
  "Build Cache": "Cache de build",
};

const cleanupRequestTexts: Partial<Record<string, string>> = {
  pending: "Limpeza pedida — o servidor executa em até 10 minutos.",
  running: "Limpeza em andamento no servidor.",
  done: "Última limpeza pedida pelo painel concluída.",
};

const date = (value: string | null | undefined) => formatDateTimeSeconds(value, "—");
const isPercent = (text: string) => text.trim() !== "" && Number(text) >= 0 && Number(text) <= 100;

function Storage({ storage }: { storage: DockerStorageReport }) {
  const { level, disk, generatedAt, stale, docker = [], lastCleanup, request } = storage;
  const known = ["ok", "warning", "critical"].includes(level ?? "");
  const { label, color } = healthLevel(known ? String(level) : "—");
  const summary = lastCleanup?.summary?.replace(/^LIMPEZA:\s*/, "");
  return (
    <>
      <div className={styles.line}>
        <span>
          Disco do servidor:{" "}
          <strong style={{ color: `color-mix(in srgb, ${color} 70%, var(--text))` }}>
            {disk?.usedPct}% · {label}
          </strong>
        </span>
        <span className={styles.quiet}>
          Medido em {date(generatedAt)}
          {stale && " (desatualizado: o script do servidor não rodou nos últimos 30 min)"}
        </span>
      </div>
      <DataTable
        label="Armazenamento Docker"
        records={docker}
        keyOf={({ type }) => type}
        columns={[
          { label: "Tipo", cell: ({ type }) => dockerTypeLabels[type] ?? type },
          { label: "Total", cell: ({ total }) => total },
          { label: "Em uso", cell: ({ active }) => active },
          { label: "Tamanho", cell: ({ size }) => size },
          { label: "Recuperável", cell: ({ reclaimable }) => reclaimable },
        ]}
      />
      <p style={{ margin: 0 }}>
        Última limpeza: <strong>{date(lastCleanup?.at)}</strong>
        {summary && ` — ${summary}`}
      </p>
      {request && <p className={styles.quiet}>{cleanupRequestTexts[request.status]}</p>}
      <p className={styles.quiet}>
        A limpeza roda sozinha após cada atualização saudável e todo dia de madrugada. Remove só imagens
        antigas do VeloraRare (mantém a em uso e a anterior para voltar versão), containers parados e cache de
        build com mais de 3 dias. Nunca apaga volumes, banco, mídias, gravações ou backups.
      </p>
    </>
  );
}

/** What the platform's containers take of the disk, and from when on that is an alert. */
export function DockerStoragePanel({ storage, onChanged }: Props) {
  const mayManage = mayManageStorage(useSession().user);
  /** What was typed and not saved. */
  const [edit, setEdit] = useState<{ warning: string; critical: string } | null>(null);
  const { isSaving, run } = useSave();
  if (!storage) return null;
  const stored = storage.alerts ?? standardAlerts;
  const alerts = edit ?? { warning: String(stored.warning), critical: String(stored.critical) };
  const asked = ["pending", "running"].includes(storage.request?.status ?? "");
  const sound = isPercent(alerts.warning) && isPercent(alerts.critical);

  const clean = () =>
    run(
      async () => {
        await cleanDocker();
        toast.success("Limpeza pedida. O servidor executa em até 10 minutos.");
        onChanged();
      },
      { record: "artifacts" },
    );
  const save = () =>
    run(
      async () => {
        await saveDiskAlerts({ warning: Number(alerts.warning), critical: Number(alerts.critical) });
        toast.success("Alertas de disco salvos.");
        setEdit(null);
        onChanged();
      },
      { record: "alerts" },
    );
  const threshold = (name: "warning" | "critical", id: string, label: string) => (
    <TextField
      id={id}
      size="small"
      type="number"
      label={label}
      value={alerts[name]}
      disabled={!mayManage}
      error={!isPercent(alerts[name])}
      onChange={({ target }) => setEdit({ ...alerts, [name]: target.value })}
      sx={{ width: 120 }}
    />
  );

  return (
    <section className={styles.box}>
      <div className={`${styles.line} ${styles.spread}`}>
        <h2>Armazenamento Docker</h2>
        {mayManage && storage.available && (
          <ButtonWithSpinner
            variant="outlined"
            loading={isSaving("artifacts")}
            disabled={asked}
            onClick={() => void clean()}
          >
            {asked ? "Limpeza pedida" : "Limpar artefatos antigos"}
          </ButtonWithSpinner>
        )}
      </div>
      {storage.available ? <Storage storage={storage} /> : <p className={styles.quiet}>{storage.message}</p>}
      <div className={styles.line}>
        <strong>Alertas de disco</strong>
        {threshold("warning", "alerta-disco-atencao", "Atenção (%)")}
        {threshold("critical", "alerta-disco-critico", "Crítico (%)")}
        {mayManage && (
          <ButtonWithSpinner
            variant="outlined"
            loading={isSaving("alerts")}
            disabled={!edit || !sound}
            onClick={() => void save()}
          >
            Salvar alertas
          </ButtonWithSpinner>
        )}
      </div>
    </section>
  );
}
