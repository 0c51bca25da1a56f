/*
 * Polls the platform's health report and draws it as a summary, alerts, checks and, where the
 * report brings them, tables of queues and servers. The page component owns the poll and hands the
 * report down, along with word of whether the latest check failed. A report that is still held
 * after a failure stays on the page, but no longer counts as the present state. Colours reach the
 * styles through a CSS variable set on each box.
 */
import Alert from "@mui/material/Alert";
import type { CSSProperties } from "react";
import { asList } from "../../core/data/records";
import { usePoll } from "../../core/data/usePoll";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { ShortTable } from "../../core/kit/table/ShortTable";
import { PageWaiting } from "../PageWaiting";
import styles from "../platform.module.css";
import { updateChannelLabel } from "../updates/platformUpdates";
import own from "./health.module.css";
import { healthLevel, type PlatformHealthReport, queuesOf, readHealth, serversOf } from "./platformHealth";

const refreshEvery = 60_000;

/**
 * The cast is needed because CSSProperties knows no custom property names. The level "critical"
 * sets --level to var(--danger), and a level that healthLevel doesn't know gets var(--muted).
 */
const inColor = (level: string) => ({ "--level": healthLevel(level).color }) as CSSProperties;

/** Beside the numbers only the laboratory has a name of its own. */
const channelText = (channel: string | null | undefined) =>
  channel === "dev" ? updateChannelLabel(channel) : (channel ?? "—").toUpperCase();

interface ReportProps {
  report: PlatformHealthReport;
  /** The latest check got no answer: how things stand now isn't known. */
  old: boolean;
}

/**
 * Each check is handed to its RowBoundary as a function, so its label, level and detail are read
 * when that component calls it, not while the list is being built.
 */
function Report({ report, old }: ReportProps) {
  // Kept as it came, without asList, because an empty list and a missing one mean different things
  // here. Only a length of 0 in a report that isn't old says that there are no alerts; a missing
  // list says nothing.
  const { alerts } = report;
  // An old report's status is dropped, since it tells of the past. The dash is no known level, so
  // healthLevel gives it back as its own label in the muted colour, and the heading reads
  // "Situação geral: —".
  const status = (!old && report.status) || "—";
  // Undefined when no check has the key "queues" or its value is no list, and then the section is
  // left out. An empty list of queues still draws its table, while the servers below need at least
  // one entry. Both lists are taken from the checks without removing them, so those two checks
  // also show as boxes among the others.
  const queues = queuesOf(report);
  const servers = serversOf(report);
  return (
    <>
      <section className={`${styles.box} ${own.summary}`} style={inColor(status)}>
        <h2>Situação geral: {healthLevel(status).label}</h2>
        <p className={styles.quiet}>Verificado em {formatDateTimeSeconds(report.checkedAt)}</p>
      </section>
      <section className={own.alerts} aria-label="Alertas">
        {alerts?.length === 0 && !old && <Alert severity="success">Nenhum alerta no momento.</Alert>}
        {asList(alerts).map((alert) => (
          <RowBoundary key={alert.key} record={alert}>
            <Alert severity={alert.level === "critical" ? "error" : "warning"}>{alert.message}</Alert>
          </RowBoundary>
        ))}
      </section>
      <div className={own.checks}>
        {asList(report.checks).map((check) => (
          <RowBoundary key={check.key} record={check}>
            {() => (
              <section className={`${styles.box} ${own.check}`} style={inColor(check.level)}>
                <strong>{check.label}</strong>
                <span className={own.level}>{healthLevel(check.level).label}</span>
                <p className={styles.quiet}>{check.detail}</p>
              </section>
            )}
          </RowBoundary>
        ))}
      </div>
      {queues && (
        <section className={styles.box}>
          <h2>Filas</h2>
          <ShortTable
            label="Filas"
            records={queues}
            keyOf={({ label }) => label}
            columns={[
              { label: "Fila", cell: ({ label }) => label },
              { label: "Aguardando", figure: true, cell: ({ waiting }) => waiting },
              { label: "Em execução", figure: true, cell: ({ active }) => active },
              { label: "Agendadas", figure: true, cell: ({ delayed }) => delayed },
              { label: "Falhas", figure: true, cell: ({ failed }) => failed },
            ]}
            instead={({ error }) => Boolean(error) && "Sem leitura"}
          />
        </section>
      )}
      {servers && servers.length > 0 && (
        <section className={styles.box}>
          <h2>Servidores</h2>
          <ShortTable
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
    </>
  );
}

/** How the platform is doing now. */
export default function PlatformHealthPage() {
  const health = usePoll("health", readHealth, refreshEvery);
  // Data and error are read apart because both can be there at once: the held report is then drawn
  // as old, under its notice. Without data the poll goes to PageWaiting instead.
  const { data, error, loading, reload } = health;
  return (
    <MainContainer readOnly>
      <MainHeader
        title="Saúde e alertas da plataforma"
        right={
          <ButtonWithSpinner variant="outlined" loading={loading} loadingPosition="start" onClick={reload}>
            {loading ? "Atualizando…" : "Atualizar"}
          </ButtonWithSpinner>
        }
      />
      {data ? (
        <div className={styles.content}>
          <StaleNotice of={health} />
          <Report report={data} old={error !== undefined} />
        </div>
      ) : (
        <PageWaiting of={health} />
      )}
    </MainContainer>
  );
}
