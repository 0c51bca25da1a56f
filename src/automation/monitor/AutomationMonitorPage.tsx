import Refresh from "@mui/icons-material/Refresh";
import SmartToyOutlined from "@mui/icons-material/SmartToyOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import TextField from "@mui/material/TextField";
import Tooltip from "@mui/material/Tooltip";
import { useState } from "react";
import { useNavigate } from "react-router";
import { useLoad } from "../../core/data/useLoad";
import { Choice } from "../../core/kit/form/controls";
import { Title } from "../../core/kit/page/Title";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { useReloadOn } from "../../core/realtime/useReloadOn";
import { paths } from "../../core/routes/paths";
import styles from "./AutomationMonitor.module.css";
import { type AutomationMonitorRow, listMonitors, monitorCalm } from "./automationMonitor";
import { monitorFilters } from "./automationStatus";
import { MonitorList } from "./MonitorList";
import { TicketAutomationMonitorPanel } from "./TicketAutomationMonitorPanel";

const isSame = (one: AutomationMonitorRow, other: AutomationMonitorRow | undefined) =>
  one.ticketId === other?.ticketId && one.companyId === other.companyId;

/** The conversations that the automation answers, live, and what it does in one of them. */
export default function AutomationMonitorPage() {
  const navigate = useNavigate();
  const [typed, setTyped] = useState("");
  const [asked, setAsked] = useState({ status: "active", search: "" });
  const [chosen, setChosen] = useState<AutomationMonitorRow>();
  // One key for every question: the former list stays until the next one is there, and so does what is open beside it.
  const monitors = useLoad("monitors", (signal) => listMonitors(asked, signal));
  useReloadOn("automation-monitor", monitors.reload, monitorCalm);

  const { data, error, loading, reload } = monitors;
  const rows = data?.rows ?? [];
  const selected = rows.find((row) => isSame(row, chosen)) ?? rows[0];
  // The first row stays chosen, wherever it moves.
  if (selected && !isSame(selected, chosen)) setChosen(selected);
  const load = (status: string) => {
    setAsked({ status, search: typed });
    reload();
  };
  const countOf = (status: string) =>
    data?.counts.find(({ automationStatus }) => automationStatus === status)?.total ?? 0;

  return (
    <div className={styles.page}>
      <header className={styles.header}>
        <span className={styles.mark}>
          <SmartToyOutlined />
        </span>
        <div className={styles.heading}>
          <Title>Atendimento Automático</Title>
          <p>Acompanhe IA, APIs, fluxos e intervenção humana em tempo real.</p>
        </div>
        <form
          role="search"
          className={styles.tools}
          onSubmit={(event) => {
            event.preventDefault();
            load(asked.status);
          }}
        >
          <TextField
            size="small"
            type="search"
            label="Buscar"
            value={typed}
            onChange={({ target }) => setTyped(target.value)}
          />
          <Choice
            fullWidth={false}
            label="Status"
            value={asked.status}
            options={monitorFilters.map(({ key, label }) => ({ value: key, label }))}
            onChange={load}
          />
          <Tooltip title="Atualizar">
            <span>
              <IconButton type="submit" aria-label="Atualizar" disabled={loading}>
                <Refresh />
              </IconButton>
            </span>
          </Tooltip>
          <Button
            variant="contained"
            disabled={!selected}
            onClick={() => selected && navigate(paths.tickets(selected.ticketUuid || selected.ticketId))}
          >
            Abrir
          </Button>
        </form>
      </header>
      <StaleNotice
        list={{ data, error, reload }}
        text="A lista abaixo é da última consulta que teve resposta."
      />
      <div className={styles.columns}>
        <section className={styles.list} aria-label="Atendimentos automáticos" aria-busy={loading}>
          <div className={styles.counts}>
            <StatusBadge tone="primary">{rows.length} na lista</StatusBadge>
            <StatusBadge tone="danger">Erros {countOf("erro_api")}</StatusBadge>
            <StatusBadge>Pausados {countOf("pausado")}</StatusBadge>
          </div>
          {rows.length > 0 && <MonitorList rows={rows} selected={selected} onSelect={setChosen} />}
          {data && !rows.length && <EmptyState title="Nenhum atendimento automático encontrado." />}
          {!data && (error && !loading ? <LoadFailure onRetry={reload} /> : <SkeletonRows />)}
        </section>
        {selected ? (
          <TicketAutomationMonitorPanel key={selected.ticketId} ticket={{ id: selected.ticketId }} />
        ) : (
          <section className={styles.card}>
            <EmptyState title="Selecione um atendimento automático para monitorar." />
          </section>
        )}
      </div>
    </div>
  );
}
