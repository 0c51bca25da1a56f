/*
 * Shows what Docker takes of the server's disk, lets those with the right ask for a cleanup, and
 * edits the two percentages at which the disk raises an alert. The report comes from the caller's
 * load; after a cleanup request or a save the panel writes the change into that held report and
 * then reloads it. Typed thresholds live apart from the report as text until they are saved. A
 * cleanup is only requested here: the server carries it out later, and the report's request status
 * tells how far it is.
 */
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { changedSince } from "../../core/data/changedSince";
import { asList } from "../../core/data/records";
import type { Loaded } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { known } from "../../core/format/known";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { ShortTable } from "../../core/kit/table/ShortTable";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";
import { healthLevel } from "../health/platformHealth";
import styles from "../platform.module.css";
import {
  cleanDocker,
  type DiskAlerts,
  type DockerStorageReport,
  mayManageStorage,
  readDockerStorage,
  saveDiskAlerts,
  standardAlerts,
} from "./capacity";

interface Props {
  storage: Loaded<DockerStorageReport>;
}

/**
 * The keys are the type names as the report gives them. A type that isn't listed here is shown
 * under its own name.
 */
const dockerTypeLabels: Partial<Record<string, string>> = {
  Images: "Imagens",
  "Local Volumes": "Volumes (nunca limpos)",
  "Build Cache": "Cache de build",
};

/**
 * Looked up by the request's status; one that isn't listed leaves the paragraph without text.
 */
const cleanupRequestTexts: Partial<Record<string, string>> = {
  pending: "Limpeza pedida — o servidor executa em até 10 minutos.",
  running: "Limpeza em andamento no servidor.",
  done: "Última limpeza pedida pelo painel concluída.",
};

const date = (value: string | null | undefined) => formatDateTimeSeconds(value, "—");
/**
 * The check for blank text is needed because Number("") is 0 and would pass as a percentage. Text
 * such as "abc" becomes NaN, which fails both comparisons. 0 and 100 themselves are allowed.
 */
const isPercent = (text: string) => text.trim() !== "" && Number(text) >= 0 && Number(text) <= 100;

function Storage({ storage }: { storage: DockerStorageReport }) {
  const { level, disk, generatedAt, stale, docker, lastCleanup, request } = storage;
  // Only these three levels are handed on as they are; a missing or unknown one is replaced by a
  // dash before healthLevel turns it into a label and a colour.
  const isLevel = ["ok", "warning", "critical"].includes(level ?? "");
  const { label, color } = healthLevel(isLevel ? String(level) : "—");
  // Drops the marker at the start, since the line already says that it is about the last cleanup:
  // "LIMPEZA: 3 imagens" becomes "3 imagens".
  const summary = lastCleanup?.summary?.replace(/^LIMPEZA:\s*/, "");
  return (
    <>
      <div className={styles.line}>
        <span>
          Disco do servidor:{" "}
          <strong style={{ color: `color-mix(in srgb, ${color} 70%, var(--text))` }}>
            {known(disk?.usedPct)}% · {label}
          </strong>
        </span>
        <span className={styles.quiet}>
          Medido em {date(generatedAt)}
          {stale && " (desatualizado: o script do servidor não rodou nos últimos 30 min)"}
        </span>
      </div>
      <ShortTable
        label="Armazenamento Docker"
        records={asList(docker)}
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
export function DockerStoragePanel({ storage }: Props) {
  // Without this right the thresholds can be read but not changed, and neither button is drawn.
  const mayManage = mayManageStorage(useSession().user);
  /** What was typed and not saved. */
  const [edit, setEdit] = useState<Partial<Record<keyof DiskAlerts, string>>>({});
  const { isSaving, run } = useSave();
  const { data: report, setData, reload } = storage;
  // This return must stay below the hooks above, because React needs them called in the same order
  // at each render.
  if (!report) return <LoadNotice of={storage} unread="O armazenamento Docker não pôde ser lido." />;
  const stored = report.alerts ?? standardAlerts;
  // What was typed covers what is stored. With 80 and 90 stored and only "95" typed as critical,
  // the fields show "80" and "95"; a field that nobody touched keeps following the report.
  const alerts = { warning: String(stored.warning), critical: String(stored.critical), ...edit };
  // A request that is waiting or running disables the button, so a second one can't be sent from
  // here.
  const asked = ["pending", "running"].includes(report.request?.status ?? "");
  const edited = Object.keys(edit).length > 0;
  const sound = isPercent(alerts.warning) && isPercent(alerts.critical);

  // Shows a change at once and then asks the server for the whole report. The change is laid over
  // the report held at that moment, not over the one this render began with.
  const show = (change: Partial<DockerStorageReport>) => {
    setData((held) => held && { ...held, ...change });
    reload();
  };
  const clean = async () => {
    if (!(await run(cleanDocker, { action: "clean" }))) return;
    toast.success("Limpeza pedida. O servidor executa em até 10 minutos.");
    // Marks the request as pending without waiting for the reload, which disables the button
    // straight away.
    show({ request: { status: "pending" } });
  };
  const save = async () => {
    // Filled in by the work below, because the result of run is only used to tell whether it
    // succeeded.
    let saved = stored;
    const work = async () => {
      // Reads the thresholds again just before writing, since both are sent together. If the
      // report here says 80 and 90, somebody has since stored 70 and 90, and only critical was
      // typed as 95, then 70 and 95 are saved; the 80 from the screen doesn't return.
      const now = (await readDockerStorage()).alerts ?? standardAlerts;
      const typed = Object.entries(edit).map(([name, text]) => [name, Number(text)]);
      saved = { ...now, ...Object.fromEntries(typed) };
      await saveDiskAlerts(saved);
    };
    if (!(await run(work, { action: "save", saves: true }))) return;
    toast.success("Alertas de disco salvos.");
    // Here "edit" is still what the save began with, while "held" is what the fields hold now;
    // comparing the two keeps text that was typed during the request.
    setEdit((held) => changedSince(held, edit));
    show({ alerts: saved });
  };
  // Draws one threshold field. Each key typed is kept as text, so a field can be empty or half
  // written for a while; it is then marked as an error instead of being turned into a number.
  const threshold = (name: "warning" | "critical", id: string, label: string) => (
    <TextField
      id={id}
      size="small"
      type="number"
      label={label}
      value={alerts[name]}
      disabled={!mayManage}
      error={!isPercent(alerts[name])}
      onChange={({ target }) => setEdit({ ...edit, [name]: target.value })}
      sx={{ width: 120 }}
    />
  );

  return (
    <section className={styles.box}>
      <LoadNotice of={storage} />
      <div className={`${styles.line} ${styles.spread}`}>
        <h2>Armazenamento Docker</h2>
        {mayManage && report.available && (
          <ButtonWithSpinner
            variant="outlined"
            loading={isSaving({ action: "clean" })}
            disabled={asked}
            onClick={() => void clean()}
          >
            {asked ? "Limpeza pedida" : "Limpar artefatos antigos"}
          </ButtonWithSpinner>
        )}
      </div>
      {report.available ? (
        <RowBoundary record={report}>
          <Storage storage={report} />
        </RowBoundary>
      ) : (
        <p className={styles.quiet}>{report.message}</p>
      )}
      <form
        className={styles.line}
        noValidate
        onSubmit={(event) => {
          // Keeps the browser from submitting the form and leaving the page.
          event.preventDefault();
          // Asks the same as the button's disabled state, so the handler itself saves nothing that
          // is unchanged or out of range. The form has noValidate, so the browser's own checks
          // don't stand in for this one.
          if (edited && sound) void save();
        }}
      >
        <strong>Alertas de disco</strong>
        {threshold("warning", "alerta-disco-atencao", "Atenção (%)")}
        {threshold("critical", "alerta-disco-critico", "Crítico (%)")}
        {mayManage && (
          <ButtonWithSpinner
            type="submit"
            variant="outlined"
            loading={isSaving({ action: "save" })}
            disabled={!edited || !sound}
          >
            Salvar alertas
          </ButtonWithSpinner>
        )}
      </form>
    </section>
  );
}
