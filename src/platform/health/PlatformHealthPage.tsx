import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import { type CSSProperties, useEffect } from "react";
import { usePoll } from "../../core/data/usePoll";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { toastError } from "../../core/http/toastError";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { DataTable } from "../DataTable";
import { PageWaiting } from "../PageWaiting";
import styles from "../platform.module.css";
import { updateChannelLabel } from "../updates/platformUpdates";
import own from "./health.module.css";
import { healthLevel, type PlatformHealthReport, queuesOf, readHealth, serversOf } from "./platformHealth";

const refreshEvery = 60_000;

const inColor = (level: string) => ({ "--level": healthLevel(level).color }) as CSSProperties;

/** Beside the numbers only the laboratory has a name of its own. */
const channelText = (channel: string | null | undefined) =>
  channel === "dev" ? updateChannelLabel(channel) : (channel ?? "—").toUpperCase();

function Report({ report }: { report: PlatformHealthReport }) {
  const { status, checkedAt, alerts = [], checks = [] } = report;
  const queues = queuesOf(report);
  const servers = serversOf(report);
  return (
    <div className={styles.content}>
      <section className={`${styles.box} ${own.summary}`} style={inColor(status)}>
        <h2>Situação geral: {healthLevel(status).label}</h2>
        <p className={styles.quiet}>Verificado em {formatDateTimeSeconds(checkedAt)}</p>
      </section>
      <section className={own.alerts} aria-label="Alertas">
        {alerts.length === 0 && <Alert severity="success">Nenhum alerta no momento.</Alert>}
        {alerts.map(({ key, level, message }) => (
          <Alert key={key} severity={level === "critical" ? "error" : "warning"}>
            {message}
          </Alert>
        ))}
      </section>
      <div className={own.checks}>
        {checks.map(({ key, label, level, detail }) => (
          <section key={key} className={`${styles.box} ${own.check}`} style={inColor(level)}>
            <strong>{label}</strong>
            <span className={own.level}>{healthLevel(level).label}</span>
            <p className={styles.quiet}>{detail}</p>
          </section>
        ))}
      </div>
      {queues && (
        <section className={styles.box}>
          <h2>Filas</h2>
          <DataTable
            label="Filas"
            records={queues}
            keyOf={({ label }) => label}
            columns={[
              { label: "Fila", cell: ({ label }) => label },
              { label: "Aguardando", align: "right", cell: ({ waiting }) => waiting },
              { label: "Em execução", align: "right", cell: ({ active }) => active },
              { label: "Agendadas", align: "right", cell: ({ delayed }) => delayed },
              { label: "Falhas", align: "right", cell: ({ failed }) => failed },
            ]}
            instead={({ error }) => Boolean(error) && "Sem leitura"}
          />
        </section>
      )}
      {servers && servers.length > 0 && (
        <section className={styles.box}>
          <h2>Servidores</h2>
          <DataTable
            label="Servidores"
            records={servers}
            keyOf={({ id }) => id}
            columns={[
              { label: "Servidor", cell: ({ name }) => name },
              { label: "Tipo", cell: ({ type }) => type },
              { label: "Canal", cell: ({ channel }) => channelText(channel) },
              { label: "Versão", cell: ({ version }) => version || "—" },
              { label: "Status", cell: ({ online }) => online || "—" },
              { label: "Último sinal", cell: ({ lastSyncAt }) => formatDateTimeSeconds(lastSyncAt, "nunca") },
            ]}
          />
        </section>
      )}
    </div>
  );
}

/** How the platform is doing now. */
export default function PlatformHealthPage() {
  const { data, error, loading, reload } = usePoll("health", readHealth, refreshEvery);
  useEffect(() => {
    if (error) toastError(error);
  }, [error]);
  return (
    <MainContainer readOnly>
      <MainHeader
        title="Saúde e alertas da plataforma"
        right={
          <Button variant="outlined" disabled={loading} onClick={reload}>
            {loading ? "Atualizando…" : "Atualizar"}
          </Button>
        }
      />
      {data ? <Report report={data} /> : <PageWaiting error={error} loading={loading} onRetry={reload} />}
    </MainContainer>
  );
}
